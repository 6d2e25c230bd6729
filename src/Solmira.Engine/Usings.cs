global using System.Numerics;
global using Solmira.Engine.Collections;
global using Solmira.Engine.Maths;
global using Solmira.Engine.Routines;
global using Solmira.Engine.Scenes;
global using Solmira.Engine.Wiring;
