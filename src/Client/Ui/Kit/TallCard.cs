namespace Glyphora.Client;

/// <summary>A card for a list: as high as the screen allows, unless a short list needs less.</summary>
sealed class TallCard : Component
{
    const float Around = 330; // what it leaves of the screen, above and below together

    float Most => Stage.Screen.Canvas.Y - Around;

    protected override void OnEnable()
    {
        Stage.Screen.Resized += Stretch;
        Stretch();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Stretch;

    void Stretch() => Object.Height = Most;

    /// <summary>
    /// Stands on the object of the list's view, and shrinks the card by the room that the list leaves free.
    /// </summary>
    public sealed class List(ScrollView view) : Component, ILayout
    {
        public void Arrange()
        {
            if (Object.FindAbove<TallCard>() is { Object: var card } tall)
                card.Height = Math.Min(card.Height - Object.Height + view.Content.Height, tall.Most);
        }

        protected override void OnEnable() => Stage.Layouts.Changed(Object);

        /// <summary>
        /// Stretches the card again, because what replaces the rows may need more room than they did.
        /// </summary>
        protected override void OnDisable() => Object.FindAbove<TallCard>()?.Stretch();
    }
}
