namespace Solmira.Engine.UI;

/// <summary>A corner, the middle of an edge or the centre of a rectangle.</summary>
public enum Anchor
{
    BottomLeft,
    Bottom,
    BottomRight,
    Left,
    Center,
    Right,
    TopLeft,
    Top,
    TopRight,
}

/// <summary>The words with which a template says how large a node is and where it lies. Each returns its node.</summary>
public static class Placement
{
    extension(Node node)
    {
        public Node Named(string name)
        {
            node.Name = name;
            return node;
        }

        /// <summary>Starts switched off, and takes no room while it is.</summary>
        public Node Hidden()
        {
            node.SetActive(false);
            return node;
        }

        public Node Out(out Node self) => self = node;

        /// <summary>Hands out the first <typeparamref name="T"/> of the node's tree: <c>.Out(out Label name)</c>.</summary>
        public Node Out<T>(out T component)
            where T : class
        {
            component =
                node.FindInChildren<T>(includeInactive: true)
                ?? throw new InvalidOperationException($"\"{node.Name}\" holds no {typeof(T).Name}.");
            return node;
        }

        /// <summary>Adjusts the first <typeparamref name="T"/> of the node's tree: <c>.Set&lt;Image&gt;(image => ...)</c>.</summary>
        public Node Set<T>(Action<T> adjust)
            where T : class
        {
            node.Out(out T component);
            adjust(component);
            return node;
        }

        public Node Sized(float width, float height)
        {
            node.Size = new Vector2(width, height);
            return node.Wide(width).Tall(height);
        }

        public Node Sized(float side) => node.Sized(side, side);

        public Node Wide(float width) => node.Ask(item => item.Width = width);

        public Node Tall(float height) => node.Ask(item => item.Height = height);

        public Node AtLeast(float width = 0, float height = 0) => node.Ask(item => item.MinSize = new(width, height));

        public Node AtMost(float width = float.PositiveInfinity, float height = float.PositiveInfinity) =>
            node.Ask(item => item.MaxSize = new(width, height));

        /// <summary>Takes a share of the room left along its row or column.</summary>
        public Node Flex(float share = 1) => node.Ask(item => item.Flex = share);

        /// <summary>As wide as its column, as tall as its row, or as large as its stack.</summary>
        public Node Stretched() => node.AlignedSelf(Align.Stretch);

        public Node AlignedSelf(Align align) => node.Ask(item => item.Align = align);

        public Node Padded(Edges padding) => node.Arranging(layout => layout.Padding = padding);

        public Node Padded(float horizontal, float vertical) => node.Padded(Edges.Symmetric(horizontal, vertical));

        public Node Gap(float gap) => node.Arranging(layout => layout.Gap = gap);

        /// <inheritdoc cref="Layout.Align"/>
        public Node Aligned(Align align) => node.Arranging(layout => layout.Align = align);

        /// <inheritdoc cref="Layout.Justify"/>
        public Node Justified(Align justify) => node.Arranging(layout => layout.Justify = justify);

        public Node Reversed() => node.Set<LinearLayout>(layout => layout.IsReversed = true);

        /// <summary>Wraps the node so that it is drawn, and takes room, at another scale.</summary>
        public Node Scaled(float scale) => new Node("Scaled").With(new ScaledLayout(scale)).Add(node);

        /// <summary>Leaves the layout and lies inside its parent at an anchor, a margin away from the edges there.</summary>
        public Node Anchored(Anchor anchor, float margin = 0) => node.Anchored(anchor, margin, margin);

        /// <summary>As above, with margins that point inwards; on a centred axis the margin is unused.</summary>
        public Node Anchored(Anchor anchor, float marginX, float marginY)
        {
            var share = Share(anchor);
            return node.Hang(share, share, share, (Vector2.One - 2 * share) * new Vector2(marginX, marginY));
        }

        /// <summary>Leaves the layout and centres itself on an anchor of its parent, moved right by x and up by y.</summary>
        public Node Pinned(Anchor anchor, float x = 0, float y = 0) =>
            node.Hang(Share(anchor), Share(anchor), new Vector2(0.5f), new Vector2(x, y));

        /// <summary>Leaves the layout and covers its parent, less the margins.</summary>
        public Node Fill(Edges margin = default)
        {
            var shift = new Vector2(margin.Left - margin.Right, margin.Bottom - margin.Top) / 2;
            node.Hang(Vector2.Zero, Vector2.One, new Vector2(0.5f), shift).SizeDelta = -margin.Total;
            return node;
        }

        /// <summary>Leaves the layout and runs the whole length of one edge of its parent.</summary>
        public Node Docked(Anchor edge, float margin = 0)
        {
            var along = edge is Anchor.Left or Anchor.Right ? Vector2.UnitY : Vector2.UnitX;
            node.Anchored(edge, margin);
            node.AnchorMin -= along / 2;
            node.AnchorMax += along / 2;
            node.SizeDelta = node.SizeDelta * (Vector2.One - along) - 2 * margin * along;
            return node;
        }

        private Node Hang(Vector2 min, Vector2 max, Vector2 pivot, Vector2 position)
        {
            (node.AnchorMin, node.AnchorMax, node.Pivot, node.AnchoredPosition) = (min, max, pivot, position);
            return node.Ask(item => (item.IgnoreLayout, item.IsSizedByAnchors) = (true, min != max));
        }

        private Node Ask(Action<LayoutItem> change)
        {
            change(node.GetOrAdd<LayoutItem>());
            return node;
        }

        private Node Arranging(Action<Layout> change)
        {
            change(node.Get<Layout>());
            return node;
        }
    }

    private static Vector2 Share(Anchor anchor) => new Vector2((int)anchor % 3, (int)anchor / 3) / 2;
}
