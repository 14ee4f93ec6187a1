using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The purpose of a thing. The theme decides what it looks like.</summary>
public enum Tone
{
    /// <summary>The main action, and everything that is switched on.</summary>
    Primary,

    /// <summary>The second choice beside a main action.</summary>
    Quiet,

    /// <summary>Prices, progress and hints.</summary>
    Price,

    /// <summary>Joy and alarm.</summary>
    Alert,

    /// <summary>Calm titles and tabs.</summary>
    Info,

    /// <summary>The player's own among others': plum, in every theme.</summary>
    Own,
}

/// <summary>The current look of the whole game.</summary>
public static class Theme
{
    sealed class Wardrobe
    {
        public Look Look = new(Product.Current.Theme.Skin);
    }

    public static Look Look => Stage.One<Wardrobe>().Look;

    public static Skin Skin => Look.Skin;

    /// <summary>Changes the look of everything on the screen and of all that comes.</summary>
    public static void Wear(Skin skin)
    {
        if (skin == Skin)
            return;

        Stage.One<Wardrobe>().Look = new(skin);
        foreach (var painting in Stage.Current.Scenes.FindAll<Painting>(evenInactive: true))
            painting.Repaint();
    }

    /// <summary>Chooses the next style in a product that has several. This is called before a scene is built.</summary>
    public static void WearStyle()
    {
        if (Product.Current.Styles is { Count: > 0 } styles)
            Wear(styles[Math.Max(App.GetBehavior().MetaGameBehavior.GetHotSwapperIndex, 0) % styles.Count]);
    }

    public static EnamelTone Enamel(this Skin skin, Tone tone) => tone switch
    {
        Tone.Primary => skin.Primary,
        Tone.Price => skin.Price,
        Tone.Alert => skin.Alert,
        Tone.Info => skin.Info,
        Tone.Own => new(Palette.Hex("#B45CC8"), Palette.Hex("#7E3496"), Palette.Hex("#481A5A"), Palette.White),
        _ => skin.Quiet,
    };
}
