namespace Glyphora.Client;

/// <summary>
/// The two objects that features ask about differences between the products. Each product overrides what it does
/// differently.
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

    /// <summary>What can differ inside a level.</summary>
    public GameplayBehavior GameplayBehavior { get; set; }

    /// <summary>What can differ outside a level: features, scenes, languages and currencies.</summary>
    public MetaGameBehavior MetaGameBehavior { get; set; }

    public bool RandomizedChallengeParsing => true;
}
