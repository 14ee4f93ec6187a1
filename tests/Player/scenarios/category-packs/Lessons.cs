using Glyphora.Client.Features.CategoryPacks;

namespace Glyphora.Player;

static class CategoryPacksLessons
{
    [Lesson(150)]
    static void Crate() => UnlockableUICategories.CanShowUnlockedTooltip = false;
}
