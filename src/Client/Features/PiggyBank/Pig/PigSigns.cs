using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>Shows how many coins are in a bank, on a plate below the pig.</summary>
public sealed class CoinCounter : TextPainting
{
    public decimal Coins
    {
        set => Text = Goods.Write(value);
    }

    public static CoinCounter Add(SceneObject parent, float y, float height = 96) =>
        new SceneObject("Counter", parent) { Y = y, Size = new(height * 4, height) }
            .Add(new CoinCounter { Margin = 20 });

    /// <summary>Makes the plate invisible, ready to swing in.</summary>
    /// <param name="side">1 swings counterclockwise, -1 clockwise.</param>
    public void Fold(int side = 1)
    {
        Object.IsOn = true;
        Object.Scale = default;
        Object.Rotation = -90 * side;
    }

    /// <summary>Lets the plate swing in like a sign on a nail.</summary>
    /// <inheritdoc cref="Fold"/>
    public Sequence Pop(int side = 1) => Object.Sequence()
        .Append(Object.Turn(10 * side, 0.25f)).Join(Object.Grow(1, 0.25f))
        .Append(Object.Turn(-5 * side, 0.1f))
        .Append(Object.Turn(0, 0.1f));

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var height = box.Height;
        var style = TextStyles.Prize(Math.Max(30, height * 0.62f)) with { Anchor = Side.Left };
        var plate = Geometry.BoxAround(box.Centre, look.Letters.Width(Text, style) + height * 1.36f, height);
        using var pill = Shapes.Pill(plate);
        canvas.DropShadow(pill, look.Skin.Shadow.Opacity(0.5f), drop: height * 0.07f, blur: height * 0.14f);
        canvas.Fill(pill, Gradient.Down(plate, look.Skin.Felt.Top, look.Skin.Felt.Top.Darker(0.35f)));
        canvas.Stroke(pill, look.Skin.Price.Light, height * 0.05f);
        look.Pictures.Show(canvas, "coin", new(plate.Left + height / 2, plate.MidY), height * 0.82f, shadow: 0);
        look.Letters.Write(canvas, Text, new(plate.Left + height, plate.MidY - height * 0.01f), style);
    }
}

/// <summary>Shows how full a bank is. One stud marks where it can first be broken, another where it is full.</summary>
public sealed class BankBar : Painting
{
    const float Height = 116, Bar = 52, Stud = 64, Inset = 60;

    (int Coins, int Min, int Max) bank;

    protected override object State => (bank, Ready, Full);

    static string Ready => Texts.Say("pigv4_ready", "Ready");

    static string Full => Texts.Say("pigv4_full", "Full");

    public static void AddTo(Flow flow, out BankBar bar) =>
        bar = flow.Put("Bar", 0, Height).Add(new BankBar { Margin = 20 });

    public void Show(int coins, int min, int max) => Change(ref bank, (coins, min, max));

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var groove = Geometry.Box(Inset / 2, (Stud - Bar) / 2, box.Width - Inset * 1.5f, Bar);
        Painters.ProgressBar.Paint(canvas, look, groove, Part(bank.Coins), look.Skin.Price);
        Mark(Math.Min(Part(bank.Min), 0.72f), bank.Min, Ready);
        Mark(1, bank.Max, Full);

        float Part(int coins) => bank.Max > 0 ? Math.Clamp((float)coins / bank.Max, 0, 1) : 0;

        void Mark(float part, int coins, string name)
        {
            var stud = Geometry.BoxAround(groove.At(part, 0.5f), 150, Stud);
            Painters.ProgressBar.Stop(canvas, look, stud, Goods.Write(coins), reached: bank.Coins >= coins);
            look.Letters.Write(canvas, name, new(stud.MidX, Height - 20), look.Skin.Note, room: 170);
        }
    }
}

/// <summary>A medal in the lobby with a pig on it, and the number of its coins on the lower edge.</summary>
public sealed class PigMedal : LobbyButton
{
    public PigFigure Figure { get; private set; } = null!;

    public CoinCounter Counter { get; private set; } = null!;

    protected override System.Numerics.Vector2 Corner => Object.Size * 0.35f;

    public static PigMedal AddTo(SceneObject place)
    {
        var medal = place.Add(new PigMedal());
        medal.Figure = PigFigure.Add(place, Medal.Size * 0.9f, y: 6);
        medal.Counter = CoinCounter.Add(place, y: -Medal.Size / 2, height: 42);
        return medal;
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.RoundButton.Plate(canvas, look, box.Centre, box.Width / 2, Depth);
}
