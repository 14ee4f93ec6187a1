using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.WordDrop;

/// <summary>
/// The catcher, which is dragged sideways. The caught scoops hang from it as a chain, with the newest at the top and
/// the cone at the end. All measures are in units of the world.
/// </summary>
public sealed class IceCreamController : Component
{
    const float Height = -1.9f, LinkLength = 0.5f, Gravity = 3 * 9.81f;

    /// <summary>How quickly a swing dies down, and how far a link can lean.</summary>
    const float Damping = 7, MostLean = 0.55f;

    /// <summary>How near a falling scoop must come to the catcher to be caught.</summary>
    static readonly Vector2 Reach = new(1.15f, 0.6f);

    /// <summary>Scoops that hang lower than this can't be seen, and aren't drawn.</summary>
    const float OutOfSight = -6;

    readonly WordDropManager game;
    readonly SceneObject world, tailparent, fallen;
    readonly List<Link> myTails = [];
    readonly Link cone;
    float coneLooseFor;

    /// <summary>Where the catcher is, from -0.5 at the left edge to 0.5 at the right one.</summary>
    float across;

    /// <summary>
    /// How much higher the chain hangs for a moment. Without this, it would jump when a scoop comes or goes.
    /// </summary>
    float lift;

    public IceCreamController(WordDropManager game, SceneObject world)
    {
        this.game = game;
        this.world = world;
        cone = new("", null) { View = IceCream.AddCone(world) };
        tailparent = new("Stack", world);
        fallen = new("Fallen", world);
        world.Add(new DestroyByBoundary(fallen));
    }

    public Vector2 At => new(across * world.Width / IceCream.Unit, Height);

    public int Count => myTails.Count;

    public static bool HasPassed(WordScoopBehavior scoop) => scoop.At.Y < Height - Reach.Y;

    /// <summary>Moves the catcher, which catches the scoops on its way.</summary>
    public void HandleHorizInput(float step)
    {
        var falling = game.WordDropController.Falling;
        across = Math.Clamp(across + step, -0.5f, 0.5f);
        for (var i = falling.Count - 1; i >= 0 && !game.IsPaused; i--)
            Catch(falling[i], from: falling[i].At.Y);
    }

    /// <param name="from">The height from which the scoop has just fallen.</param>
    /// <returns>Whether the scoop has touched the catcher, and is removed.</returns>
    public bool Catch(WordScoopBehavior scoop, float from)
    {
        var nearest = scoop.At with { Y = Math.Clamp(Height, scoop.At.Y, from) };
        if (((nearest - At) / Reach).Length() > 1)
            return false;

        game.WordDropController.Remove(scoop);
        if (scoop.IsCorrect)
        {
            AddTail(scoop.Word, scoop.Flavour);
            game.AddScoop();
        }
        else
        {
            game.HandleFail();
        }

        return true;
    }

    /// <param name="flavour">Null leaves the word without a scoop.</param>
    public void AddTail(string word, int? flavour)
    {
        var scoop = IceCream.AddScoop(tailparent, word, flavour, At);
        scoop.Name = $"tail {Count + 1}";
        myTails.Insert(0, new(word, flavour) { View = scoop, X = At.X });
        if (Count > 1)
            lift = Math.Min(lift + LinkLength, 2 * LinkLength);
        scoop.Punch(new Vector2(0.18f, -0.22f), seconds: 0.4f, vibrato: 5);
        Sparks.Burst(scoop, reach: 1.8f);
    }

    /// <summary>Lets all scoops fall off within a second, beginning at the top. An empty cone sags instead.</summary>
    public void DeleteWordScoops()
    {
        if (Count == 0)
            coneLooseFor = 0.5f;
        else
            Run(BreakOff([.. myTails]));
    }

    protected override void OnUpdate()
    {
        var seconds = Math.Min(Stage.Clock.Delta, 1 / 30f);
        coneLooseFor -= seconds;
        lift = coneLooseFor > 0 ? lift - 3 * seconds : lift * MathF.Exp(-12 * seconds);

        var hinge = At + new Vector2(0, lift);
        foreach (var (index, link) in myTails.Index())
        {
            if (index == 0)
                link.X = hinge.X;
            else
                hinge = link.Swing(hinge, seconds);
            Show(link, hinge);
        }

        Show(cone, cone.Swing(hinge, seconds));
    }

    IEnumerator BreakOff(List<Link> stack)
    {
        var time = 0f;
        foreach (var (index, link) in stack.Index())
        {
            for (; time * stack.Count < index; time += Stage.Clock.Delta)
                yield return null;
            if (!myTails.Remove(link))
                continue;

            if (Count > 0)
                lift = Math.Max(lift - LinkLength, -LinkLength);
            var side = index % 2 * 2 - 1;
            link.View?.MoveTo(fallen);
            link.View?.Add(new Tumble(new(side * 500, 600), Gravity * IceCream.Unit, spin: side * -200));
        }
    }

    void Show(Link link, Vector2 at)
    {
        if (at.Y < OutOfSight && link != cone)
        {
            link.View?.Destroy();
            link.View = null;
            return;
        }

        if (link.View == null)
        {
            link.View = IceCream.AddScoop(tailparent, link.Word, link.Flavour, at);
            link.View.SiblingIndex = 0;
        }

        link.View.Position = at * IceCream.Unit;
        link.View.Rotation = MathF.Round(link.Lean * 30, 1);
    }

    /// <summary>A scoop of the stack, or the cone.</summary>
    sealed class Link(string word, int? flavour)
    {
        float speed;

        public string Word => word;

        public int? Flavour => flavour;

        public SceneObject? View { get; set; }

        public float X { get; set; }

        /// <summary>The sine of the angle at which the link hangs.</summary>
        public float Lean { get; private set; }

        /// <returns>Where the link hangs now.</returns>
        public Vector2 Swing(Vector2 hinge, float seconds)
        {
            speed -= (4 * Gravity * Lean + Damping * speed) * seconds;
            Lean = Math.Clamp((X + speed * seconds - hinge.X) / LinkLength, -MostLean, MostLean);
            X = hinge.X + Lean * LinkLength;
            return new(X, hinge.Y - LinkLength * MathF.Sqrt(1 - Lean * Lean));
        }
    }
}
