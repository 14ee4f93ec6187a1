using System.Numerics;
using Glyphora.Engine;
using Glyphora.Minigames;

namespace Glyphora.Player;

/// <summary>The bot's hand in a game that doesn't wait. It is no quicker than a person's.</summary>
public sealed class Hand(Session session)
{
    const float MostSpeed = 3000, Stride = (float)(MostSpeed * Session.FrameLength);
    const float Edge = Screen.CanvasWidth / 2 - 10;

    static readonly int ReactionFrames = (int)Math.Round(Minigame.ReactionSeconds / Session.FrameLength);

    /// <summary>
    /// What was seen in the last frames. The hand reacts to it only after a while, as a person's does.
    /// </summary>
    readonly Queue<Vector2[]> seen = [];

    Vector2 at;
    bool isDown;

    /// <param name="look">Where the game would have the pointer now.</param>
    public void Play(Handling handling, Func<Vector2[]> look, Func<bool> until)
    {
        seen.Clear();
        while (!until())
        {
            var now = look();
            seen.Enqueue(now);
            var known = seen.Count > ReactionFrames ? seen.Dequeue() : [];
            if (handling == Handling.Steered && (now, known) is ([var piece, _], [_, var goal]))
                Steer(piece, goal);
            else if (handling == Handling.Timed && known is [var target])
                Tap(target);
            else
                session.Pass(Session.FrameLength);
        }

        if (isDown)
            Send(InputKind.Up);
    }

    void Tap(Vector2 goal)
    {
        if (!Approach(goal))
            return;

        Send(InputKind.Down);
        Send(InputKind.Up);
        seen.Clear();
    }

    /// <summary>
    /// Leads a piece to its goal. A piece that was held up lags behind the hand. When the hand comes to the edge
    /// because of that, it lets go and takes hold of the piece again.
    /// </summary>
    void Steer(Vector2 piece, Vector2 goal)
    {
        var step = Math.Clamp(goal.X - piece.X, -Stride, Stride);
        if (!isDown)
        {
            if (Approach(piece with { X = Math.Clamp(piece.X, Stride - Edge, Edge - Stride) }))
                Send(InputKind.Down);
        }
        else if (Math.Abs(at.X + step) > Edge)
        {
            Send(InputKind.Up);
        }
        else
        {
            at.X += step;
            Send(InputKind.Move);
        }
    }

    /// <returns>Whether the hand is there. If it isn't, a frame has passed.</returns>
    bool Approach(Vector2 goal)
    {
        var isNear = Vector2.Distance(at, goal) <= Stride;
        at = isNear ? goal : at + Stride * Vector2.Normalize(goal - at);
        if (!isNear)
            session.Pass(Session.FrameLength);
        return isNear;
    }

    void Send(InputKind kind)
    {
        isDown = kind != InputKind.Up;
        session.Send(new(kind, session.Stage.Screen.ToPixels(at), Session.Finger));
    }
}
