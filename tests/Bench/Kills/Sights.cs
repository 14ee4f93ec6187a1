using System.Collections;
using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>The windows that have come to a player by themselves.</summary>
sealed class Sights : HashSet<string>
{
    /// <summary>In seconds. What opens sooner after a press of a button was asked for.</summary>
    const double Answer = 1;

    const double Glance = 0.25;

    readonly HashSet<VLMWindow> open = [];

    /// <summary>A list comes back when what it has led to closes.</summary>
    readonly HashSet<string> asked = [];

    readonly Comer player;

    public Sights(Comer player)
    {
        this.player = player;
        player.Session.Arrange(() => Stage.Current.Routines.Run(Watch()));
    }

    IEnumerator Watch()
    {
        while (true)
        {
            var wasAsked = Stage.Current.Clock.RealNow - player.LastStep < Answer;
            var windows = Stage.Current.Scenes.FindAll<VLMWindow>().Where(window => window.IsWorking);
            string[] opened = [.. windows.Where(open.Add).Select(window => window.Object.Name)];
            (wasAsked ? asked : this).UnionWith(opened.Except(asked));
            yield return Wait.RealSeconds(Glance);
        }
    }
}
