using System.CommandLine;

namespace Solmira.Lab;

/// <summary>The lab's <c>parse</c>, which its own build calls.</summary>
internal static class ParseCommand
{
    public static Command Create()
    {
        var command = new Command("parse", "Parse all drawings ahead of the first start, as each build does.");
        command.SetAction(_ =>
        {
            var content = ContentFolder.Find();
            var folder = ParsedArt.FolderIn(content);
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
            using var runtime = new Runtime(new HostServices { ContentFolder = content, DataFolder = folder });
            ParsedArt.Write();
        });
        return command;
    }
}
