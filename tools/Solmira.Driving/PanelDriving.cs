using Solmira.Common.Debugging;

namespace Solmira.Driving;

/// <summary>Works the tester's panel by hand. The backend must have granted it.</summary>
internal static class PanelDriving
{
    extension(GameDriver game)
    {
        public DebugPanel Panel => game.Resolve<DebugPanel>();

        /// <summary>Opens it by its key, and enters the access code if it asks for one.</summary>
        public void OpenPanel()
        {
            game.Key(Key.F1);
            if (!game.Panel.IsShown)
                game.Type($"{Time.DeviceLocalNow:ddMM}");
            game.Until("tester.options", 2);
        }

        /// <summary>Finds an option by the search, and presses its button or flips its switch.</summary>
        public void Use(string option)
        {
            game.Seek(option);
            game.Tap(game.Sees($"{option}/Toggle") ? $"{option}/Toggle" : $"{option}/Button");
        }

        /// <summary>Presses a button that ends in the start-up, and plays on until that is over.</summary>
        public void UseAndLoad(string option)
        {
            game.Use(option);
            game.Until(() => game.Runtime.Scenes.Active.Name == SceneNames.LOADING);
            game.Load();
        }

        /// <summary>Finds an option by the search, and types its new value.</summary>
        public void Enter(string option, string text)
        {
            game.Seek(option);
            game.Tap($"{option}/Field");
            game.Type(text);
            game.Key(Key.Enter);
        }

        /// <summary>Finds an option by the search, and picks one of its choices.</summary>
        public void Choose(string option, string choice)
        {
            game.Seek(option);
            game.Tap($"{option}/Dropdown");
            game.Tap(choice);
        }

        /// <summary>Shows only the options whose name or category holds some words.</summary>
        public void Seek(string words)
        {
            if (!game.Panel.IsShown)
                game.OpenPanel();
            game.Tap("Search");
            game.Key(Key.A, KeyModifiers.Control);
            game.Type(words);
            game.Key(Key.Enter);
        }
    }
}
