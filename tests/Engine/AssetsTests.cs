/*
 * Checks that Assets finds a resource by its path without extension and lists a folder by the same
 * kind of names, using real asset files that must exist.
 */
namespace Glyphora.Engine.Tests;

public class AssetsTests
{
    /// <summary>
    /// Path.GetExtension passes null through, so the last case expects Find to return null for an
    /// unknown name.
    /// </summary>
    [Theory]
    [InlineData("pictures/fox", ".webp")]
    [InlineData("Sounds/wordfound", ".opus")]
    [InlineData("fonts/fonts", ".json")]
    [InlineData("pictures/no such thing", null)]
    public void A_resource_is_found_by_its_path_without_extension(string name, string? extension) =>
        Assert.Equal(extension, Path.GetExtension(Assets.Find(name)));

    [Fact]
    public void A_folder_lists_what_lies_in_it()
    {
        var pictures = Assets.In("pictures").ToList();
        Assert.Contains("pictures/fox", pictures);
        Assert.DoesNotContain("fonts/fonts", pictures);
    }
}
