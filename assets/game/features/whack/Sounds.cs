using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WhackSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("Whack", Feedback, [Wood.Play("F3"), Drop.Play("C4", bend: -9), Marimba.Play("F3", level: -4)]),
        new("MelonsUp", Interface, [Drop.Play("F4 A4 C5 D5 F5", step: 0.04, bend: 7)]),
    ];
}
