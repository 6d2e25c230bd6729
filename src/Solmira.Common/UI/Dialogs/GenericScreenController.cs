namespace Solmira.Common.UI.Dialogs;

/// <summary>Resolves the texts of a message box.</summary>
public sealed class GenericScreenController(GenericScreenData data, I18N i18N) : IScreenController
{
    public GenericScreenData Data => data;
    public string TitleText => Localize(data.Title);
    public string DescriptioinText => Localize(data.Description);
    public string ConfirmText => Localize(data.ConfirmText);
    public string CancelText => Localize(data.CancelText);
    public string DontShowAgainText => i18N.Get(data.DontShowAgainText);

    private string Localize(string text) => data.UseLocalizedText ? i18N.Get(text) : text;

    public sealed class Factory : TavishFactory<GenericScreenData, GenericScreenController>;
}
