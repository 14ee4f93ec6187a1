using System.Collections;

namespace Glyphora.Client.Spare;

/// <summary>Fills a list with one item in each frame, so that a long one doesn't hold up the game.</summary>
public abstract class UIListViewController : Component
{
    readonly List<SceneObject> memberGridItems = [];
    Routine? creating, populating;
    bool isLoading;

    /// <summary>The object that contains the items.</summary>
    public required SceneObject GridRootTransform { get; init; }

    /// <summary>Called with true when filling begins, and with false when it ends.</summary>
    public Action<bool>? OnToggleLoadingUI { get; set; }

    /// <summary>Called when new items were added.</summary>
    public Action<bool>? OnFinishedUIUpdate { get; set; }

    /// <summary>Called when the existing items were updated.</summary>
    public Action<bool>? OnFinishedUISetup { get; set; }

    public IReadOnlyList<SceneObject> Items => memberGridItems;

    /// <summary>How many items the list should have.</summary>
    protected int CurrTotal { get; set; }

    public void UpdateMembersGrid()
    {
        if (!IsWorking)
        {
            Log.Warning("can't update members grid: not active!");
            return;
        }

        for (var i = 0; i < memberGridItems.Count; i++)
            memberGridItems[i].IsOn = i < CurrTotal;

        if (creating is { IsOver: false })
            return; // it goes on to the new total
        if (memberGridItems.Count < CurrTotal)
        {
            populating?.Stop();
            creating = Run(CreateGridItems());
        }
        else if (populating is not { IsOver: false })
            populating = Run(SetupExistingGridItems());
    }

    protected abstract Template GetMemberItemPrefab();

    protected abstract void SetupGridItem(int index);

    protected override void OnDisable()
    {
        if (isLoading)
            ToggleLoadingPopup(false);
    }

    void ToggleLoadingPopup(bool state)
    {
        isLoading = state;
        OnToggleLoadingUI?.Invoke(state);
    }

    IEnumerator CreateGridItems()
    {
        ToggleLoadingPopup(true);
        while (memberGridItems.Count < CurrTotal)
        {
            memberGridItems.Add(GetMemberItemPrefab().Instantiate(GridRootTransform));
            SetupGridItem(memberGridItems.Count - 1);
            yield return null;
        }

        OnFinishedUIUpdate?.Invoke(true);
        ToggleLoadingPopup(false);
    }

    IEnumerator SetupExistingGridItems()
    {
        ToggleLoadingPopup(true);
        for (var i = 0; i < CurrTotal && i < memberGridItems.Count; i++)
        {
            SetupGridItem(i);
            yield return null;
        }

        OnFinishedUISetup?.Invoke(true);
        ToggleLoadingPopup(false);
    }
}
