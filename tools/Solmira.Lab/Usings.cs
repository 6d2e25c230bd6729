global using Solmira.Hosting;
global using Solmira.Lab.Driving;
