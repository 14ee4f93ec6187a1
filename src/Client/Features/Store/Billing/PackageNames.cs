namespace Glyphora.Client.Features.Store;

/// <summary>
/// Knows what the billing calls a package whose goods don't tell what it is. A feature names its own once, when the
/// game starts: <c>PackageNames.Add("piggy", "coin", () => Texts.Say("billing_bank", "Piggy Bank"));</c>
/// </summary>
public static class PackageNames
{
    sealed class Names : List<(string Ids, string Picture, Func<string> Name)>;

    /// <param name="ids">
    /// What the ids of the packages have in common. If several of these fit, the first that was added counts.
    /// </param>
    public static void Add(string ids, string picture, Func<string> name) =>
        Stage.One<Names>().Add((ids, picture, name));

    internal static (string Picture, string Name) Of(string id) =>
        Stage.One<Names>().Find(known => id.Contains(known.Ids)) is (_, { } picture, { } name)
            ? (picture, name())
            : ("gift", Texts.Say("billing_offer", "Special offer"));
}
