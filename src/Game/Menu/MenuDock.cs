namespace Korvane.Game.Menu;

/// <summary>What one finds behind a door of the menu.</summary>
public enum DoorGroup { Rewards, Modes, Collection, Store }

/// <summary>Doors that others than their feature look for.</summary>
public static class DoorNames
{
    public const string Chests = "Chests", Dungeon = "Dungeon", Album = "Album", Giant = "Giant";
}

/// <summary>
/// The doors of the fight tab to all other pages, in four groups: two columns at the sides of an upright window, a strip along the
/// foot of a wide one. There a group appears with its first open door, and keeps a place for each of the others.
/// </summary>
public sealed class MenuDock : UiNode
{
    private const float Largest = 172f, UprightHead = 236f, UprightFoot = 1010f, UprightX = 144f;
    private const float WideSize = 158f, WidePitch = 260f, Padding = 24f, Gap = 28f;

    /// <summary>Part of the way to the next door up to which letters still fit under one.</summary>
    private const float LargestName = 0.25f;

    private readonly UiNode[] _sides = new UiNode[2];
    private readonly DoorPanel[] _groups = new DoorPanel[4];

    private sealed record DoorPanel(UiNode Place, Picture Ground, UiNode Title)
    {
        public List<(UiNode Place, Picture Lock, Func<bool>? ShowsSomething)> Doors { get; } = [];

        public void ShowWhatIsOpen()
        {
            var hasOpenDoor = false;
            foreach (var (place, _, showsSomething) in Doors)
            {
                if (showsSomething is not null) place.Visible = showsSomething();
                hasOpenDoor |= place.Visible;
            }
            // The doors stay where they are, so that one can be opened and used at once.
            Place.IgnoresLayout = !hasOpenDoor;
            Ground.Visible = Title.Visible = hasOpenDoor && UiSystem.IsWide;
            foreach (var (_, closed, _) in Doors) closed.Visible = Ground.Visible;
        }
    }

    private readonly List<KitButton> _named = [];
    private bool _showsNames;

    internal MenuDock Build()
    {
        for (var i = 0; i < _sides.Length; i++) _sides[i] = this.Group(i == 0 ? "Left" : "Right").Row(0f, fits: true);
        foreach (var kind in Enum.GetValues<DoorGroup>())
        {
            var place = _sides[(int)kind / 2].Group(kind.ToString()).Row(0f, fits: true);
            var ground = place.Block("inset", 0f, 0f, "Ground").Filling();
            var title = place.Block("pill", 260f, 58f, "Title").At(Dock.Top, 0f, 4f);
            title.Text(kind.ToString().ToUpperInvariant(), TextSize.Small, Kit.Soft, most: 250f);
            ground.IgnoresLayout = title.IgnoresLayout = true;
            _groups[(int)kind] = new DoorPanel(place, ground, title);
        }
        return this.Shaped(_ => Arrange());
    }

    /// <summary>A further button, after those that the group has.</summary>
    /// <param name="label">What stands under it: one short word.</param>
    public KitButton Door(DoorGroup group, string name, string icon, string label)
    {
        var button = _groups[(int)group].Place.IconButton(name, icon, label, size: Largest);
        Add(group, button.Node);
        Name(button);
        return button;
    }

    /// <summary>Where its name has no room, the button shows it only while the pointer is over it.</summary>
    public void Name(KitButton button) => _named.Add(button);

    protected override void LateUpdate()
    {
        foreach (var group in _groups) group.ShowWhatIsOpen();
        foreach (var button in _named) button.Caption!.Alpha = _showsNames || button.IsHovered ? 1f : 0f;
    }

    /// <summary>A place among the doors for something that builds itself, and says whether it can be seen.</summary>
    public UiNode Place(DoorGroup group, string name, Func<bool> showsSomething)
    {
        var place = _groups[(int)group].Place.Group(name, Largest, Largest);
        Add(group, place, showsSomething);
        return place;
    }

    private void Add(DoorGroup group, UiNode door, Func<bool>? showsSomething = null)
    {
        var owner = _groups[(int)group];
        var empty = owner.Place.Icon("lock", 60f, "Locked");
        (empty.IgnoresLayout, empty.Alpha) = (true, 0.16f);
        empty.Transform.SiblingIndex = 2; // behind the doors
        owner.Doors.Add((door, empty, showsSomething));
        Arrange();
    }

    private void Arrange()
    {
        var isWide = UiSystem.IsWide;
        var count = 0;
        foreach (var group in _groups) count += group.Doors.Count;
        var room = Kit.RoomOf(Zone.Dock).Size;
        var (padding, gap) = room.X < 2600f ? (8f, 12f) : (Padding, Gap);
        var pitch = isWide
            ? Math.Min(WidePitch, (room.X - 8f * padding - 3f * gap) / Math.Max(1, count))
            : Math.Min(240f, (UiSystem.CanvasSize.Y - UprightHead - UprightFoot) / Math.Max(1, Math.Max(CountOf(0), CountOf(1))));
        var size = isWide ? Math.Min(WideSize, pitch - 6f) : Math.Min(Largest, pitch - 30f);
        _showsNames = UiSystem.LeastText <= LargestName * pitch;
        for (var i = 0; i < _sides.Length; i++)
        {
            var side = _sides[i];
            Along(side, isWide, isWide ? gap : pitch - size);
            side.Pivot = isWide ? new Vector2(i, 0.5f) : new Vector2(0.5f, 1f);
            if (isWide)
            {
                side.Anchor = new Vector2(0.5f);
                side.Position = Kit.RoomOf(Zone.Dock) is var strip && i == 0 ? new Vector2(strip.Min.X, strip.Center.Y)
                    : new Vector2(strip.Max.X, strip.Center.Y);
                side.Size = new Vector2(0f, strip.Size.Y);
            }
            else
            {
                side.Anchor = new Vector2(i, 1f);
                side.Position = new Vector2(i == 0 ? UprightX : -UprightX, -UprightHead);
                side.Size = new Vector2(size, 0f);
            }
        }
        foreach (var group in _groups)
        {
            var layout = Along(group.Place, isWide, pitch - size);
            layout.KeepsPlaces = isWide;
            layout.Padding = isWide ? new Vector4(padding + (pitch - size) * 0.5f, 0f, padding + (pitch - size) * 0.5f, 0f) : default;
            group.Place.Size = isWide ? new Vector2(0f, room.Y) : new Vector2(size, 0f);
            for (var i = 0; i < group.Doors.Count; i++)
            {
                var (door, empty, _) = group.Doors[i];
                door.Zoom = 1f;
                door.Size = new Vector2(size);
                empty.At(Dock.Left, padding + pitch * (i + 0.5f));
            }
        }

        int CountOf(int side) => _groups[side * 2].Doors.Count + _groups[side * 2 + 1].Doors.Count;
    }

    private static LayoutGroup Along(UiNode node, bool isRow, float spacing)
    {
        var layout = node.Object.Get<LayoutGroup>()!;
        layout.Along = isRow ? LayoutGroup.Direction.Row : LayoutGroup.Direction.Column;
        layout.Spacing = new Vector2(spacing);
        layout.Alignment = isRow ? new Vector2(0.5f) : new Vector2(0.5f, 1f);
        return layout;
    }
}

public static class MenuDockKit
{
    /// <summary>The doors of the fight tab.</summary>
    public static MenuDock Doors(this UiNode page) => page.Child("Dock", new MenuDock()).Filling().Build();
}
