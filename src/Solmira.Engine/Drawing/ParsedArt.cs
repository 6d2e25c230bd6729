using Solmira.Engine.Animation;
using Solmira.Engine.Drawing.Motion;
using Solmira.Engine.Drawing.Rasters;

namespace Solmira.Engine.Drawing;

/// <summary>Each build parses the game's drawings, so that not even a player's first start has to.</summary>
public static class ParsedArt
{
    /// <summary>A data folder that holds nothing but parsed drawings, and comes with the game.</summary>
    public static string FolderIn(string contentFolder) => Path.Combine(contentFolder, "bin");

    /// <summary>Parses all pictures and rigs, and whatever else they are taken apart into, into the game's data folder.</summary>
    public static void Write()
    {
        var (cache, cutOuts) = (new PictureCache(Runtime.Current.Host), Runtime.Current.Get<CutOuts>());
        List<Sprite> pictures = [.. Art.Keys.Select(Art.Get), .. Rigs.Keys.SelectMany(Rigs.SpritesOf)];
        Parallel.ForEach(
            pictures,
            picture =>
            {
                picture.Source.Open(cache).Dispose();
                foreach (var frame in cutOuts.Of(picture).SelectMany(part => part.Frames))
                    frame.Source.Open(cache).Dispose();
            }
        );
    }
}
