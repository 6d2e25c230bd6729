namespace Solmira.Resort.UI.Help;

internal interface IHelperManager
{
    /// <summary>Until this is called no type has a handler, and every help button hides.</summary>
    void SetHelpers(
        Dictionary<string, Helper> systemLanguageHelpers,
        Dictionary<string, Helper> defaultLanguageHelpers
    );

    IHelperScreenBaseType? GetHelperScreenType(HelperScreenType type);

    Helper? GetHelper(string key);

    /// <summary>Whether a help may open by itself now.</summary>
    bool CanOpenByTrigger(Helper helper);

    void AddScreenTypeInPersistence(string key);
}

/// <summary>Chooses among the texts of one type of help.</summary>
internal interface IHelperScreenBaseType
{
    /// <summary>The text that applies now, if any.</summary>
    Helper? GetHelper();
}
