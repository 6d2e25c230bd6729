namespace Solmira.Lab.Gallery.Sections;

/// <summary>A contact sheet for each rig: a row of poses for each clip with its events marked, then the portraits.</summary>
internal sealed class RigPages : IGallerySection
{
    private const int POSES = 9;

    public IEnumerable<GalleryPage> Pages() =>
        Rigs.Keys.Select(key => new GalleryPage($"rigs/{key}", studio => Draw(key, studio)));

    private static void Draw(string key, Studio studio)
    {
        using var sheet = new ContactSheet();
        var rig = Rigs.Get(key);
        foreach (var clip in rig.Clips)
            for (var pose = 0; pose < POSES; pose++)
                AddPose(sheet, rig, clip, pose);
        foreach (var kind in Enum.GetValues<Portrait>())
            sheet.Add($"{kind}", new Node().With(new Image { Sprite = rig.GetPortrait(kind), Mode = ImageMode.Fit }));
        sheet.Save(studio.PathFor(), POSES, new Vector2(190));
    }

    private static void AddPose(ContactSheet sheet, Rig rig, RigClip clip, int pose)
    {
        var step = clip.Duration / (POSES - 1);
        var events = clip.Events.Where(raised => MathX.RoundToInt(raised.Time / step) == pose);
        var skeleton = new Skeleton { Rig = rig };
        if (rig.HasSkin("Front"))
            skeleton.Skin = "Front";
        skeleton.Play(clip.Name);
        skeleton.Advance(pose * step);
        skeleton.IsAnimating = false;
        sheet.Add(
            pose == 0 ? clip.Name : string.Join(' ', events.Select(raised => raised.Name)),
            new Node { LocalScale = new Vector2(0.8f), LocalPosition = new Vector2(0, -15) }.With(skeleton)
        );
    }
}
