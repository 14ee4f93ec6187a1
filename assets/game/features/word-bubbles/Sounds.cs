using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordBubblesSounds
{
    public static IEnumerable<Recipe> All =>
        [new("Bubble", Interface, [Drop.Play("C5", bend: 9), Drop.Play("A5", at: 0.04, level: -9, bend: 7)])];
}
