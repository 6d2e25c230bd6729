global using Solmira.Driving;
global using Solmira.Hosting;
