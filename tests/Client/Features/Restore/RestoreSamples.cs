using System.Collections;
using Glyphora.Client.Features.Restore;
using static Glyphora.Client.Features.Restore.TZRestoreProgressionPopup;

namespace Glyphora.Client.Tests;

sealed class RestoreSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples => Enum.GetValues<State>().Select(state =>
        Sample.Of<TZRestoreProgressionPopup>(popup => Stage.Current.Routines.Run(Turn(popup, state))));

    /// <summary>It chooses its first state itself, when it starts.</summary>
    static IEnumerator Turn(TZRestoreProgressionPopup popup, State state)
    {
        yield return Wait.Seconds(0.3f);
        popup.UpdateState(state);
    }
}
