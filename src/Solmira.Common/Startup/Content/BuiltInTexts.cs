using Newtonsoft.Json;

namespace Solmira.Common.Startup.Content;

/// <summary>Gives <see cref="I18N"/> the few texts that are shown before the downloaded ones have been read.</summary>
public sealed class BuiltInTexts(I18N texts) : IInitializable
{
    private const string FILE = "text/english/startup.json";

    public void Initialize()
    {
        var json = File.ReadAllText(Path.Combine(Runtime.Current.Host.ContentFolder, FILE));
        texts.Set(new Dictionary<string, string>(), JsonConvert.DeserializeObject<Dictionary<string, string>>(json)!);
    }
}

public sealed class ContentModuleInstaller : IInstaller
{
    public void InstallBindings(Container container) => container.Bind<BuiltInTexts>();
}
