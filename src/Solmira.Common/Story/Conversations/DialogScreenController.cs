namespace Solmira.Common.Story.Conversations;

/// <summary>The height of the screen from which a mini dialog's position is measured.</summary>
internal enum AnchorPoint
{
    Center,
    Top,
    Bottom,
}

/// <summary>One showing of a conversation.</summary>
internal sealed class DialogScreenController(DialogScreenController.Data data, DialogManager dialogManager)
    : IScreenController
{
    public string Key => data.DialogKey;
    public Vector2 MinidialogPostion => data.MinidialogPosition;
    public AnchorPoint Anchoring => data.Anchoring;
    public bool IsFixed => data.IsFixed;
    public bool CanHideWithClick => data.CanHideWithClick;
    public Action? Callback { get; set; } = data.Callback;

    /// <summary>Empty if the tables lack the key.</summary>
    public IReadOnlyList<DialogMessage> DialoguesMessage => dialogManager.GetDialogues(Key) ?? [];

    /// <param name="DialogKey">The conversation.</param>
    /// <param name="MinidialogPosition">Of the middle of the small box, from its anchor; zero is the usual place.</param>
    /// <param name="CanHideWithClick">Whether a click anywhere ends the conversation.</param>
    /// <param name="Callback">Runs once, after the screen has hidden.</param>
    /// <param name="Anchoring">Where the small box hangs.</param>
    public sealed record Data(
        string DialogKey,
        Vector2 MinidialogPosition,
        bool CanHideWithClick,
        Action? Callback,
        AnchorPoint Anchoring
    )
    {
        public Data(string dialogKey, Action? callback)
            : this(dialogKey, Vector2.Zero, false, callback, AnchorPoint.Center) { }

        /// <summary>Whether the small box stays at its position, whatever it covers there.</summary>
        public bool IsFixed { get; init; }
    }

    public sealed class Factory : Factory<Data, DialogScreenController>;
}
