/*
 * Builds the scenery of the game inside the field and shows the lives and the scoop count.
 * WordDropManager creates it first, because both controllers are added to its World, and later
 * pushes new numbers into the two displays. World is scaled with the window, so code that moves
 * scoops can use fixed heights.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.WordDrop;

/// <summary>
/// Shows the cart: an awning from which the scoops fall, and a counter with the lives and the number of scoops.
/// </summary>
public sealed class WordDropUIController
{
    const float WorldHeight = 10 * IceCream.Unit;

    readonly SceneObject counter;
    readonly MinigameLivesDisplay minigameLivesDisplay;
    readonly Label scoopsDisplay;
    /// <summary>
    /// The most lives shown so far, which is the number of hearts laid out.
    /// </summary>
    int hearts;

    public WordDropUIController(SceneObject field)
    {
        InputEventsHandler = field.Add<InputEventsHandler>();
        // Reaches above the field by the height of the slider, which PaintCart takes off again,
        // with 40 more, for the posts.
        var cart = new SceneObject("Cart", field).Fill(top: -MinigamesCheckpointSlider.Height);
        cart.Add(new Painting(IceCream.PaintCart, state: "ice cream cart"));
        cart.Add<Opaque>();
        var view = new SceneObject("View", field).Fill();
        view.Add<Mask>();
        World = new SceneObject("World", view);
        field.Add(new Shaped(shape =>
        {
            // The width is divided by the scale so that the world still spans the canvas. With
            // 1500 units of free height the scale is 0.75, and a canvas 1080 wide gives a world
            // 1440 wide.
            var scale = (shape.Height - MinigamesCheckpointSlider.Height) / WorldHeight;
            World.Scale = new(scale);
            World.Size = new(Screen.CanvasWidth / scale, WorldHeight);
        }));

        var awning = new SceneObject("Awning", field) { Anchor = new(0.5f, 1), Y = -66, Size = new(1080, 150) };
        awning.Add(new Painting(Stall.Awning, margin: 50, state: "cart's awning"));
        new SceneObject("Sign", awning) { Y = 26, Size = new(620, 92) }
            .Add(new Client.Ribbon { Tone = Tone.Info, Text = Texts.Say("drop_sign_upper", "FOOD & DRINK") });

        counter = new SceneObject("Counter", field) { Anchor = new(0.5f, 0), Y = 56, Size = new(1080, 112) };
        counter.Add(new Painting(IceCream.PaintCounter, margin: 30, state: "cart's counter"));
        minigameLivesDisplay = new(new SceneObject("Hearts", Plaque(x: -350)) { Scale = new(0.85f) });
        scoopsDisplay = new SceneObject("Scoops", Plaque(x: 350)).Fill(left: 24, right: 24)
            .Add(new Label("", Theme.Skin.OnDark(42)) { Wraps = false });
    }

    /// <summary>The world in which the scoops fall. It is ten units high in every window.</summary>
    public SceneObject World { get; }

    public InputEventsHandler InputEventsHandler { get; }

    public void UpdateLivesDisplay(int lives)
    {
        // Hearts are laid out anew when the count exceeds all earlier ones: 3 at the start does
        // so, 2 after a miss doesn't, and 4 after an added life does.
        if (lives > hearts)
            minigameLivesDisplay.Init(hearts = lives);
        minigameLivesDisplay.UpdateLivesDisplay(lives);
    }

    public void UpdateScoopsDisplay(int scoops) =>
        scoopsDisplay.Text = string.Format(Texts.Say("drop_scoops", "Scoops: {0}"), scoops);

    /// <summary>Adds buttons by which testers take and give lives.</summary>
    public void AddLifeButtons(Action fail, Action addLife)
    {
        // At 120 wide, the two buttons span -130 to -10 and 10 to 130, which fits between the
        // plaques at -350 and 350.
        foreach (var (name, sign, x, pressed) in new[] { ("Fail", "-1", -70, fail), ("AddLife", "+1", 70, addLife) })
        {
            var button = Plaque(x);
            button.Name = name;
            button.Width = 120;
            new SceneObject("Sign", button).Fill().Add(new Label(sign, Theme.Skin.OnDark(42)));
            button.Add<Engine.Button>().Clicked += pressed;
        }
    }

    /// <summary>
    /// Hangs the plaque on the counter, which the constructor must therefore create first.
    /// </summary>
    SceneObject Plaque(float x)
    {
        var plaque = new SceneObject("Plaque", counter) { X = x, Y = -4, Size = new(310, 84) };
        plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        return plaque;
    }
}
