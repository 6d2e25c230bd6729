namespace Solmira.Common.UI;

/// <summary>The words with which a template adjusts the look of a kit piece. Each returns its node.</summary>
public static class Styling
{
    extension(Node node)
    {
        /// <summary>Puts a picture, nine-sliced if it can be, behind a row, column or stack.</summary>
        public Node On(string art) => node.With(new Image { Sprite = Art.Get(art) });

        /// <summary>Makes the node stop the pointer, as pictures and texts otherwise do not.</summary>
        public Node Solid()
        {
            (node.Find<Visual>() ?? node.AddComponent(new PointerArea())).IsPointerTarget = true;
            return node;
        }

        /// <summary>Colours a picture, or the letters of a text.</summary>
        public Node Tinted(Color color) =>
            node.Set<Visual>(visual =>
            {
                if (visual is Label label)
                    label.TextColor = color;
                else
                    visual.Color = color;
            });

        /// <summary>Gives the first label of the tree a text that needs no translation.</summary>
        public Node Saying(string text) => node.Set<Label>(label => label.Text = text);

        public Node LeftAligned() => node.Set<Label>(label => label.Align = TextAlign.Left);

        public Node RightAligned() => node.Set<Label>(label => label.Align = TextAlign.Right);

        /// <summary>Lets a bold text break into lines.</summary>
        public Node Wrapped() => node.Set<Label>(label => label.Wrap = true);

        /// <summary>Makes a text that does not fit smaller, for one in a box of fixed size.</summary>
        public Node Shrinking() => node.Set<Label>(label => label.ShrinkToFit = true);
    }

    extension(Button button)
    {
        /// <summary>Gives a button of the kit another colour. A grey one still answers, to say why it is grey.</summary>
        public void Dress(ButtonStyle style) => button.Node.Get<ButtonFace>().Sprites = Theme.Faces(style);
    }
}
