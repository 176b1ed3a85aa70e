namespace Courtlark.Client;

/// <summary>Shows a pet on a screen.</summary>
public sealed class PartnerModelShowItem : Component
{
    [Setting] public string _layerName = "GUI";
    [Setting] public uint Level;
    uint _modelID;
    SceneObject? _goModel;

    public PartnerModel? partnerModel { get; private set; }

    /// <summary>0 shows nothing.</summary>
    public uint ModelID
    {
        get => _modelID;
        set
        {
            _modelID = value;
            ShowModel();
        }
    }

    void ShowModel()
    {
        if (_modelID == 0)
        {
            _goModel?.Active = false;
            return;
        }
        ModelShowItem.Clear(ref _goModel);
        partnerModel = new(null, this) { layerName = _layerName };
        partnerModel.Init(_modelID, Level);
        _goModel = partnerModel.sceneObject;
        Object.Layer = Layers.Number(_layerName);
        if (_goModel == null)
            return;
        GameUtils.SetLayerRecursive(_goModel, Object.Layer);
        _goModel.Parent = Object;
        _goModel.Active = true;
    }
}
