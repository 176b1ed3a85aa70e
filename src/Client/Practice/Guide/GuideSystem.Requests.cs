namespace Courtlark.Client;

/// <summary>The platform hears when a module begins and ends. It remembers how far the player is, and gives the awards.</summary>
public sealed partial class GuideSystem
{
    /// <summary>A begin request has not been answered yet.</summary>
    public bool requestingBeingGuide { get; private set; }

    static NetworkManager? Network => GameSystem.Instance.mNetworkManager;

    /// <summary>A screen asks for its guides.</summary>
    public void ReqBeginGuide(string uiName)
    {
        if (!GlobalConst.IS_GUIDE)
            return;
        try
        {
            if (OfferInterruptedModule())
                return;
            foreach (var module in Table.GetModules(uiName) ?? [])
                if (ReqBeginGuide(module.ID, false))
                    return;
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    /// <summary>True when there is one, even if it cannot go on now.</summary>
    bool OfferInterruptedModule()
    {
        if (!checkUncompleted)
            return false;
        checkUncompleted = false;
        if (InterruptedModule() is not { } module)
            return false;
        if (module.restartStep == 0)
            ReqBeginGuide(module.ID, false);
        else if (IsSkipped(module, matchAnyOne: true))
        {
            Log.Info($"Skip guide: {module.ID}");
            ReqBeginGuide(module.ID, false);
        }
        else if (IsUnlocked(module))
            ShowResumeStep();
        return true;
    }

    void ShowResumeStep()
    {
        curStep = Table.steps.GetValueOrDefault(RESUME_STEP);
        if (curStep is not { } step)
        {
            Log.Error("GuideSystem: missing special step(00001) config.");
            return;
        }
        HighlightControls(step);
        ShowTip(step);
        if (listenedFinishButton.Count == 0)
            Abandon(step, "nothing can complete this step.");
    }

    /// <summary>True when the module was requested in order to be shown.</summary>
    /// <param name="debug">Regardless of its completion and conditions.</param>
    public bool ReqBeginGuide(uint id, bool debug)
    {
        Log.Info($"Request to begin guide module {id}");
        if (curModule != null && id != curModule.nextModule)
        {
            Log.Info($"Request to begin guide module {id} but a guide is running ID: {curModule.ID}");
            return false;
        }
        if (!debug && !IsDue(id))
            return false;
        isDebugging = debug;
        SendBeginGuideReq(id, debug);
        return true;
    }

    /// <summary>A module that is to be skipped is not due, but is begun here so that the answer can end it.</summary>
    bool IsDue(uint id)
    {
        if (MainPlayer.Instance.IsGuideCompleted(id))
            Log.Info($"Request to begin guide module {id} but this guide is completed.");
        else if (Table.modules.GetValueOrDefault(id) is not { } module)
            Log.Error($"Guide module {id} not found.");
        else if (IsSkipped(module, matchAnyOne: false))
        {
            Log.Info($"Guide module {id} need to be skipped.");
            isDebugging = false;
            SendBeginGuideReq(id, false);
        }
        else
            return IsUnlocked(module);
        return false;
    }

    public void SendBeginGuideReq(uint id, bool debug)
    {
        if (Network?.OpenPlatConn is not { } platform)
            return;
        platform.SendPack(0, new BeginGuideModuleReq { module_id = id, debug = debug ? 1u : 0 }, MsgID.BeginGuideReqID);
        Log.Info($"Send begin guide req {id}");
        requestingBeingGuide = true;
    }

    public void BeginGuideHandler(Pack pack)
    {
        requestingBeingGuide = false;
        var answer = pack.Deserialize<BeginGuideModuleResp>();
        if (answer.result != 0)
        {
            CommonFunction.ShowErrorMsg((ErrorID)answer.result);
            return;
        }
        Log.Info($"Begin guide {answer.module_id} from server.");
        isDebugging = answer.debug == 1;
        if (curModule == null)
            BeginGuide(answer.module_id, isDebugging);
        else if (curModule.ID == answer.module_id)
            Log.Info($"Guide module: {curModule.ID} is already running. Ignore this time.");
        else
        {
            Log.Info($"Guide module: {curModule.ID} is still running. Wait it end.");
            readyModuleID = answer.module_id;
        }
    }

    public void ReqEndGuide(uint id)
    {
        if (MainPlayer.Instance.IsGuideCompleted(id))
            Log.Error($"Can not request to end a completed guide. ID: {id}");
        Log.Info($"Send end guide req, ID: {id}");
        Network?.m_platConn?.SendPack(0, new EndGuideModuleReq { module_id = id }, MsgID.EndGuideReqID);
    }

    public void EndGuideHandler(Pack pack)
    {
        var answer = pack.Deserialize<EndGuideModuleResp>();
        if (answer.result != 0)
            CommonFunction.ShowErrorMsg((ErrorID)answer.result);
        else
            EndGuide(answer.module_id, answer.awards);
    }

    void EndGuide(uint moduleID, List<KeyValueData> awards)
    {
        Log.Info($"End guide {moduleID}");
        MainPlayer.Instance.SetGuideCompleted(moduleID);
        if (awards.Count > 0)
            ShowAwardsAcquire(awards);
        if (Table.GetModule(moduleID) is not { } module)
            return;
        if (module.nextModule != 0)
            ReqBeginGuide(module.nextModule, isDebugging);
        else
            ReqBeginGuide(module.uiName);
    }

    static void ShowAwardsAcquire(List<KeyValueData> awards)
    {
        if (Screens.CreateUI("Prefab/GUI/GoodsAcquirePopup") is not { } popup)
            return;
        var script = popup.Need<LuaComponent>().table!;
        foreach (var award in awards)
            ((LuaFunction)script["SetGoodsData"]!).Call(script, award.id, award.value);
        BringToFront(popup);
    }

    /// <summary>The hall's screens are not among the managed panels, so the renumbered panel may still lie below them.</summary>
    static void BringToFront(SceneObject screen)
    {
        Screens.BringPanelForward(screen);
        DepthOrder.BringForward(screen);
    }

    /// <summary>Tells the server how far a tutorial has come; there is no answer.</summary>
    internal static void SendProgress(uint record) =>
        Network?.m_platConn?.SendPack(0, new FirstFightGuideModuleReq { sub_id = record }, MsgID.FirstFightGuideModuleReqID);
}
