global using System.Numerics;
global using Solmira.Engine;
global using Solmira.Engine.Drawing;
global using Solmira.Engine.Input;
global using Solmira.Engine.Maths;
global using Solmira.Hosting;
