using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Syncs by itself after an answer of the server was lost, soon at first and then less and less often. Features that
/// still lack something ask for it when the sync is answered.
/// </summary>
public sealed class CatchingUp
{
    const double FirstWait = 5, LongestWait = 300, LongestRequest = 20;

    double wait = FirstWait, lastTry = double.NegativeInfinity;
    Routine? next;

    public static CatchingUp Current => Stage.One<CatchingUp>();

    static double Now => Stage.Current.Clock.RealNow;

    /// <summary>Called when an answer was lost.</summary>
    public void Begin()
    {
        if (next is { IsOver: false })
            return;

        if (Now - lastTry > LongestRequest + wait * 2)
            wait = FirstWait; // the last trouble was over
        next = Stage.Current.Routines.Run(Sync());
    }

    IEnumerator Sync()
    {
        do
        {
            yield return Wait.RealSeconds(wait);
            wait = Math.Min(wait * 2, LongestWait);
            lastTry = Now;
            ServerHandler.Instance.RequestDataFlush();
        }
        while (!ServerHandler.Instance.InRequesting && ServerHandler.Instance.AllowServerConnection);
    }
}
