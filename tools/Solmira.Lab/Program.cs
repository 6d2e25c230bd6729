using System.CommandLine;
using Solmira.Lab.Gallery;
using Solmira.Lab.Pots;

var lab = new RootCommand("Drives and photographs Solmira without a window")
{
    DriveCommand.Create(),
    GalleryCommand.Create(),
    PotsCommand.Create(),
};
return lab.Parse(args).Invoke();
