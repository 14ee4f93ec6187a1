namespace Glyphora.Client.Tests;

/// <summary>Lies beside a feature's tests, and is found by itself.</summary>
interface IPopupSamples
{
    IEnumerable<Sample> Samples { get; }
}

/// <summary>A picture of a contact sheet: a popup, set up as by whoever asks for it. It may have several.</summary>
sealed record Sample(Type Type, Action<Component>? SetUp = null)
{
    /// <summary>All that were written, and a plain one for each popup that has none.</summary>
    public static IReadOnlyList<Sample> All { get; } = Gather();

    /// <summary>Brings the game into the state that the popup needs, before it is built.</summary>
    public Action? Before { get; init; }

    /// <summary>How long its show takes, until it stands.</summary>
    public double Seconds { get; init; } = 1;

    /// <summary>For a feature that is offered in no other language.</summary>
    public bool IsEnglishOnly { get; init; }

    /// <summary>The last word of the popup's namespace, or "Core".</summary>
    public string Feature => Type.Namespace == typeof(Popup).Namespace ? "Core" : Type.Namespace!.Split('.')[^1];

    public string Name => $"{Feature}/{Type.Name}";

    public static Sample Of<T>(Action<T>? setUp = null) where T : Component =>
        new(typeof(T), popup => setUp?.Invoke((T)popup));

    static List<Sample> Gather()
    {
        var written = Kinds<IPopupSamples>()
            .SelectMany(type => ((IPopupSamples)Activator.CreateInstance(type)!).Samples).ToList();
        var plain = Kinds<Popup>().Except(written.Select(sample => sample.Type)).Select(type => new Sample(type));
        return [.. written.Concat(plain).OrderBy(sample => sample.Type.Name)];
    }

    static IEnumerable<Type> Kinds<T>() => new[] { typeof(T), typeof(Minigames.All) }
        .SelectMany(known => known.Assembly.GetTypes())
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract);
}
