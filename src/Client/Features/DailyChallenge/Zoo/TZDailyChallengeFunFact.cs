using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>A card that comes up from the shelf and tells something about an animal.</summary>
public sealed class TZDailyChallengeFunFact : Component
{
    const float FLYOUT_DURATION = 3, Height = 300;

    /// <summary>How long each letter keeps the card open, so that a child has time to read it.</summary>
    const float SecondsPerLetter = 0.08f;

    TZDailyChallengeV2Popup? popup;

    public static TZDailyChallengeFunFact ShowFunFact(SceneObject shelf, ZooTile tile)
    {
        var card = new SceneObject("Fun fact", shelf)
        {
            Anchor = new(0.5f, 1), Y = Height / 2 - 10, Size = new(1000, Height),
        };
        card.Add(new Painting((canvas, look, box) => Painters.Card.Paint(canvas, look, box), 64, "card"));
        var animal = new SceneObject("Animal", card) { Anchor = new(0, 0.5f), X = 180, Y = 20, Size = new(290) };
        animal.Add(new Artwork { Name = tile.Picture });
        new SceneObject("Fact", card).Fill(330, 30, 44, 30).Add(new Label(tile.FunFact, Theme.Skin.Body));

        var fact = card.Add(new TZDailyChallengeFunFact { popup = shelf.FindAbove<TZDailyChallengeV2Popup>() });
        fact.popup?.EnableScreenButton(fact.HideFunFact);
        card.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
        animal.PunchRotation(12, 0.7f, vibrato: 4);
        card.Sequence().Wait(Math.Max(FLYOUT_DURATION, tile.FunFact.Length * SecondsPerLetter)).Call(fact.HideFunFact);
        return fact;
    }

    public void HideFunFact()
    {
        popup?.DisableScreenButton();
        Object.Destroy();
    }
}
