using System.CommandLine;
using Solmira.Lab.Gallery;

var lab = new RootCommand("Drives and photographs Solmira without a window")
{
    DriveCommand.Create(),
    GalleryCommand.Create(),
};
return lab.Parse(args).Invoke();
