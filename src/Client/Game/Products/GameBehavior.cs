namespace Glyphora.Client;

/// <summary>
/// What differs between the products, as objects that features ask. One code base serves them all, and a product
/// differs by what it overrides.
/// </summary>
public sealed class GameBehavior
{
    public GameBehavior(GameNames game) => (GameplayBehavior, MetaGameBehavior) = game switch
    {
        GameNames.Ushermoor => (new UMRGameplayBehavior(), new UMRMetaGameBehavior()),
        GameNames.Orrinsby => (new OBYGameplayBehavior(), new OBYMetaGameBehavior()),
        GameNames.Pellicot => (new PCTGameplayBehavior(), new PCTMetaGameBehavior()),
        GameNames.Nimbrel => (new NBRGameplayBehavior(), new NBRMetaGameBehavior()),
        _ => ((GameplayBehavior)new KLVGameplayBehavior(), (MetaGameBehavior)new KLVMetaGameBehavior()),
    };

    /// <summary>What the product is inside a level.</summary>
    public GameplayBehavior GameplayBehavior { get; set; }

    /// <summary>What it is around the levels: its features, scenes, languages and currencies.</summary>
    public MetaGameBehavior MetaGameBehavior { get; set; }

    public bool RandomizedChallengeParsing => true;
}
