namespace Veldran.Helpshift;

/// <summary>The service reads these by name.</summary>
public enum HelpshiftCustomFieldsType
{
    singleline,
    multiline,
    number,
    checkbox,
    dropdown,
    date,
}

/// <summary>One fact that support sees beside a player's request.</summary>
public readonly record struct HelpshiftCustomFieldData(
    HelpshiftCustomFieldsType HelpshiftCustomFieldsType,
    string Value,
    string FieldKey
);
