using System.CommandLine;
using Solmira.Driving.Stages.Playground;
using Solmira.Driving.Stages.Pots;
using Solmira.Driving.Stages.Preview;
using Solmira.Lab;
using Solmira.Lab.Balance;
using Solmira.Lab.Bench;
using Solmira.Lab.Crashing;
using Solmira.Lab.Crowding;
using Solmira.Lab.Gallery;
using Solmira.Lab.Playing;
using Solmira.Lab.Resorts;
using Solmira.Lab.Sounds;

var lab = new RootCommand("Plays, photographs and measures Solmira")
{
    DriveCommand.Create(),
    GalleryCommand.Create(),
    CampaignCommand.Create(),
    ResortCommand.Create(),
    BalanceCommand.Create(),
    BenchCommand.Create(),
    BenchCommand.CreatePart(),
    MonkeyCommand.Create(),
    ResortsCommand.Create(),
    CrashCommand.Create(),
    CrowdCommand.Create(),
    SoundsCommand.Create(),
    ParseCommand.Create(),
    Launches.Game(),
    Launches.BareStack(),
    Launches.Screens(),
    SceneCommand.Create(
        "pots",
        "Fill a window with animated pots, to see what drawing them costs.",
        PotBenchmarkManager.Compose
    ),
    SceneCommand.Create(
        "preview",
        "Try tints, slow motion and attack pacing on a row of figures.",
        PreviewScene.Compose
    ),
    SceneCommand.Create(
        "playground",
        "Watch which events of a figure's clips reach those who listen.",
        PlaygroundScene.Compose
    ),
};
return lab.Parse(args).Invoke();
