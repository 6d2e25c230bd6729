namespace Solmira.Common.UI;

/// <summary>Fills the label on its node with a localised text, once, unless code has given it a text by then.</summary>
public sealed class I18NText(string key) : Component
{
    [Inject(Optional = true)]
    private readonly I18N? m_i18N = null;

    public string Key => key;

    // On creation, so that a screen can be measured in the call that shows it.
    protected override void OnCreate()
    {
        if (m_i18N is not null && Node.Get<Label>() is { Text: "" } label)
            label.Text = m_i18N.Get(key);
    }
}
