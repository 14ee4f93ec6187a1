using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Adds buttons to a popup, each for a certain purpose.</summary>
public static class Buttons
{
    const float MainWidth = 660, MainHeight = 138, MainSize = 64, AnswerSize = 58;
    const float Width = 300, Height = 116;
    const float ToolSize = 136, Faded = 0.35f;

    /// <summary>The main button, at the foot of a popup.</summary>
    public static T Primary<T>(
        this T flow, out PushButton button, string key, string text, Action click, string? picture = null)
        where T : Flow
    {
        if (!flow.IsColumn)
            return flow.Push(out button, Tone.Primary, key, text, click, picture: picture);

        var width = Math.Min(MainWidth, flow.Place.Width);
        return flow.Foot().Push(out button, Tone.Primary, key, text, click, width, MainHeight, MainSize, picture);
    }

    /// <summary>The button for the second choice.</summary>
    public static T Quiet<T>(
        this T flow, out PushButton button, string key, string text, Action click, string? picture = null)
        where T : Flow =>
        flow.Push(out button, Tone.Quiet, key, text, click, picture: picture);

    /// <summary>The answers at the foot of a popup: one is as wide as a main button, two share that width.</summary>
    public static T Answers<T>(this T flow, Action<Flow> buttons) where T : Flow => flow.Foot().Row(row =>
    {
        row.Layout.Padding = new(70, 0, 70, 0);
        buttons(row);
        foreach (var button in row.Place.Children)
        {
            button.Height = MainHeight;
            button.Add(new LayoutItem { Flexible = 1 });
            button.Get<PushButton>()?.TextSize = AnswerSize;
        }
    });

    /// <summary>A button with a price in coins or gems.</summary>
    public static T Price<T>(this T flow, out PushButton button, string price, Action click, string picture = "coin")
        where T : Flow => flow.Push(out button, Tone.Price, "", price, click, picture: picture);

    /// <summary>
    /// A button that takes its price in coins and then calls the handler. It leads to the store when there are too few.
    /// </summary>
    /// <param name="source">What the coins were spent on, for the analytics.</param>
    public static T Spend<T>(
        this T flow, out SpendButton button, decimal price, string source, Action paid,
        TrackerPurchasePoints point = TrackerPurchasePoints.Unknown) where T : Flow
    {
        flow.Price(out var plate, "", Nothing);
        button = plate.Object.Add(new SpendButton(plate) { Price = price, Source = source, PurchasePoint = point });
        button.Paid += paid;
        return flow;
    }

    /// <summary>
    /// A button that sells a package for money. The package is set later. At a popup's foot it is the main button.
    /// </summary>
    /// <param name="bought">The player has the goods: show them.</param>
    public static T Buy<T>(this T flow, out BuyButton button, TrackerPurchasePoints point, Action<PurchaseModel> bought)
        where T : Flow
    {
        flow.Primary(out var plate, "", "", Nothing);
        plate.Object.Name = "Buy";
        button = plate.Object.Add(new BuyButton(plate) { PurchasePoint = point });
        button.Bought += bought;
        return flow.Ask(plate, button.Buy);
    }

    /// <param name="click">Null if another component listens to the button.</param>
    public static T Push<T>(
        this T flow, out PushButton button, Tone tone, string key, string text, Action? click,
        float width = Width, float height = Height, float textSize = 48, string? picture = null) where T : Flow
    {
        button = flow.Put(key == "" ? "Button" : key, width, height).Add(new PushButton
        {
            Text = Texts.Say(key, text),
            Tone = tone,
            TextSize = textSize,
            Picture = picture,
        });
        button.Clicked += click;
        return flow;
    }

    /// <summary>
    /// A main button for an action that needs a network. It checks for one first, and the handler learns whether there
    /// is one.
    /// </summary>
    public static T Primary<T>(
        this T flow, out PushButton button, string key, string text, Action<bool> click, string? picture = null)
        where T : Flow => flow.Primary(out button, key, text, Nothing, picture).Ask(button, click);

    /// <summary>
    /// Makes a button check at each click whether there is a network. A wheel turns until that is known, and then the
    /// handler is called with the answer. Another call sets the handler for later clicks.
    /// </summary>
    public static void AskForNetwork(this PushButton button, Action<bool> click)
    {
        if (button.Get<UGUINetworkedButton>() is { } network)
        {
            network.OnConnectionClick = click;
            return;
        }

        var waiting = new SceneObject("Waiting", button.Object, active: false) { Size = new(56) };
        waiting.Add(new WaitingWheel(button));
        waiting.Add(new CRotate { Speed = 360 });
        button.Object.Add(new UGUINetworkedButton { OnConnectionClick = click, WaitingDisplay = waiting });
    }

    /// <summary>A tool with a picture.</summary>
    public static T Tool<T>(this T flow, out RoundButton button, string name, string picture, Action click)
        where T : Flow
    {
        button = flow.Put(name, ToolSize, ToolSize).Add(new RoundButton { Picture = picture });
        button.Clicked += click;
        return flow;
    }

    /// <summary>A tool with a sign.</summary>
    public static T Tool<T>(this T flow, out RoundButton button, string name, LineIcon icon, Action click)
        where T : Flow
    {
        button = flow.Put(name, ToolSize, ToolSize).Add(new RoundButton { Icon = icon });
        button.Clicked += click;
        return flow;
    }

    /// <summary>A button that turns a page. It is faded while there is no further one.</summary>
    public static T Arrow<T>(this T flow, out RoundButton button, string name, LineIcon icon, Action click)
        where T : Flow
    {
        var arrow = button = flow.Put(name, Height, Height).Add(new RoundButton { Icon = icon, IsSilent = true });
        var fade = arrow.Object.Add(new Group());
        arrow.StateChanged += _ => fade.Alpha = arrow.IsInteractable ? 1 : Faded;
        arrow.Clicked += click;
        return flow;
    }

    /// <summary>Leaves a little room between the text of a card and its buttons.</summary>
    static T Foot<T>(this T flow) where T : Flow => flow is Card ? flow.Space(8) : flow;

    static T Ask<T>(this T flow, PushButton button, Action<bool> click) where T : Flow
    {
        button.AskForNetwork(click);
        return flow;
    }

    static void Nothing()
    {
    }
}
