using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.SpinKing.RiroRuzoSlotMachine;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>The three drums of the press. They roll from the symbols that they show to those of the new spin.</summary>
public sealed class RiroRuzoReelsController : Component
{
    public const int LastReel = NumberOfReel - 1;

    const float ItemSpace = 150;
    const float SpinSeconds = 0.7f, SecondsPerReel = 0.1f, LingerSeconds = 0.7f;
    const double Stagger = 0.05;

    readonly Scroller<RiroRuzoSymbol>[] reels;
    RiroRuzoSymbol[][] reelData = Instance.ReelData;

    public RiroRuzoReelsController(SceneObject place) =>
        reels = [.. reelData.Select((symbols, reel) => AddReel(place, reel, symbols))];

    /// <summary>Raised with the number of a drum that has stopped.</summary>
    public event Action<int>? OnSpinReelStop;

    /// <summary>The symbols on the line that pays.</summary>
    public IEnumerable<RiroRuzoReelSymbolItem> PayLine => reels.Select(reel =>
        (RiroRuzoReelSymbolItem)reel.ScrollingItemsList.MinBy(view => Math.Abs(view.Object.Y))!);

    /// <summary>Whether the first two drums show the same symbol. If so, the third rolls longer.</summary>
    public bool Lingers => reelData[0][MiddleRow] == reelData[1][MiddleRow];

    public void StartSpin()
    {
        var previousReelData = reelData;
        reelData = Instance.ReelData;
        Run(ActualSpinStart(previousReelData));
    }

    static Scroller<RiroRuzoSymbol> AddReel(SceneObject place, int reel, RiroRuzoSymbol[] symbols)
    {
        var strip = new SceneObject($"Reel {reel + 1}", place) { X = (reel - 1) * Press.DrumStep };
        var scroller = strip.Add(new Scroller<RiroRuzoSymbol>([.. Enumerable.Range(0, NumberOfRow).Select(AddView)])
        {
            ScrollHorizontal = false, WindStart = 0.25f, WindStartTime = 0.16f, WindEnd = 0.3f, WindEndTime = 0.16f,
        });
        scroller.Init();
        scroller.InitScrollerIteam(symbols);
        return scroller;

        RiroRuzoReelSymbolItem AddView(int row)
        {
            var view = new SceneObject("Symbol", strip) { Y = (row - MiddleRow) * ItemSpace };
            return view.Add(new RiroRuzoReelSymbolItem(view));
        }
    }

    IEnumerator ActualSpinStart(RiroRuzoSymbol[][] previousReelData)
    {
        foreach (var (reel, strip) in reels.Index())
        {
            var lingers = reel == LastReel && Lingers;
            var least = lingers ? 90 : 70;
            var filler = Enumerable.Range(0, Stage.Dice.Next(least, least + 10)).Select(_ => GetRandomSymbol());
            RiroRuzoSymbol[] symbols = [.. previousReelData[reel], .. filler, .. reelData[reel]];
            strip.SetData(symbols, invert: true);
            strip.StartSpin(
                symbols.Length - NumberOfRow, SpinSeconds + SecondsPerReel * reel + (lingers ? LingerSeconds : 0),
                () => OnSpinReelStop?.Invoke(reel));
            yield return Wait.Seconds(Stagger);
        }
    }
}

/// <summary>
/// A symbol on a drum. It moves along a flat strip, but looks as if it were on a round drum, and blurred if it is fast.
/// </summary>
public sealed class RiroRuzoReelSymbolItem : ScrollerIteam<RiroRuzoSymbol>
{
    const float Size = 148, Radius = 186;

    /// <summary>The speed above which symbols look blurred, in symbols per second.</summary>
    const float BlurSpeed = 14;

    readonly Face symbol = new();
    readonly SceneObject bent;

    public RiroRuzoReelSymbolItem(SceneObject place)
    {
        bent = new SceneObject("Bent", place);
        new SceneObject("Face", bent) { Size = new(Size) }.Add(symbol);
    }

    public RiroRuzoSymbol SymbolType { get; private set; }

    public override void SetUp(RiroRuzoSymbol data) => SymbolType = data;

    /// <summary>Lets a symbol pulse because it has won.</summary>
    public void Cheer() => symbol.Object.Grow(1.22f, 0.18f, Ease.OutQuad, from: 1).Yoyo(times: 6);

    protected override void OnLateUpdate()
    {
        var (sin, cos) = MathF.SinCos(Math.Clamp(Object.Y / Radius, -MathF.PI / 2, MathF.PI / 2));
        bent.Y = sin * Radius - Object.Y;
        bent.Scale = new(0.8f + 0.2f * cos, cos);
        bent.IsOn = cos > 0.1f;
        symbol.Shown = (SymbolType, IsBlurred: Object.Parent!.Get<Scroller<RiroRuzoSymbol>>()!.Speed > BlurSpeed);
    }

    sealed class Face : Painting
    {
        public Face() => Margin = 12;

        public (RiroRuzoSymbol Symbol, bool IsBlurred) Shown
        {
            get;
            set => Change(ref field, value);
        } = (RiroRuzoSymbol.Lemon, false);

        protected override object State => Shown;

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, Margin, Shown.IsBlurred ? 60 : Margin);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Symbols.Paint(canvas, look, box, Shown.Symbol, Shown.IsBlurred);
    }
}
