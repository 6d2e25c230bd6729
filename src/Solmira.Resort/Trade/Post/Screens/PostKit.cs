namespace Solmira.Resort.Trade.Post.Screens;

/// <summary>The pieces that the post's templates share.</summary>
internal static class PostKit
{
    public static Node Prop(string name) => Prop(name, out _);

    public static Node Prop(string name, out Image image) => Kit.Picture(TradingPostAssets.ART + name, out image);

    /// <summary>The room that a sheet takes on the board. Its pin and its shadow reach beyond.</summary>
    public static Node Card(params ReadOnlySpan<Node> children) => Kit.Stack(children).Sized(192, 232);

    public static Node Tape(string key, float tilt = 4)
    {
        var tape = Kit.Stack(Prop("tape"), Kit.Text(Theme.Small with { Outline = null }, key)).Named("Tape");
        tape.LocalRotation = tilt;
        return tape;
    }
}
