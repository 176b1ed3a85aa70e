/*
 * Handles two kinds of location result. A position is turned into a stored permission, a callback,
 * a setting for the server and a word to the permission panel. A result about nearby persons
 * either refills the script table or empties it, depending on the operation that was requested
 * last. The request methods only record that operation; the results come in through the two event
 * methods.
 */
using Tovik;

namespace SDKManager;

public enum LBSOperation
{
    None,
    NearbyPerson,
    CleanLocation,
}

/// <summary>Takes the results of the publisher's location service: where the player is, and who is near him.</summary>
public sealed class SDKLBSManager : Singleton<SDKLBSManager>
{
    const string NEARBY_DATA = "NearbyPersonInfo";

    public Action<LocationRet>? LocateEventCallBack;

    /// <summary>Decides how the next result about nearby persons is used.</summary>
    public LBSOperation CurrentOperation;

    public bool mInitialization { get; private set; }

    public void Init() => mInitialization = true;
    public void GetLocationInfo() { }
    public void GetNearbyPersonInfo() => CurrentOperation = LBSOperation.NearbyPerson;
    public void CleanLocation() => CurrentOperation = LBSOperation.CleanLocation;

    public void onLocateEvent(LocationRet ret)
    {
        Log.Error($"66669999------LocateEvent eFlag:[{ret.flag}] allInfo:[{ret}]");
        var (permission, isFound) = (DevicePermission.Location, ret.flag == eFlag.eFlag_Succ);
        // Stored before the setting is read for the server below. A failed result leaves the
        // stored permission alone and sends two empty strings.
        if (isFound)
            permission.Store(granted: true);
        LocateEventCallBack?.Invoke(ret);
        PlatMsgHandler.UpdateClientSettingReq(isFound ? permission.Setting : "", isFound ? "1" : "");
        permission.TellPanel(isFound);
    }

    public void onNearbyEvent(RelationRet ret)
    {
        Log.Info($"---1--OnNearbyEvent eFlag:[{ret.flag}] persons:[{ret.persons?.Count ?? 0}] allinfo:[{ret}]");
        if (ret.flag != eFlag.eFlag_Succ)
            return;
        // The operation is not reset afterwards, so it also governs later results. None, the
        // starting value, cleans just as CleanLocation does.
        if (CurrentOperation == LBSOperation.NearbyPerson)
            parseNearbyPersonsData(ret);
        else
            CleanNearbyPersons();
    }

    public void parseNearbyPersonsData(RelationRet ret) => Guarded.Run(() =>
    {
        if (PersonsInScript.Find(NEARBY_DATA) is not { } data)
            return;
        // The table is emptied before the new persons go in, and the scripts are notified last,
        // when the list is complete.
        data.Call("CleanNearbyPersons", true);
        Log.Info($"plat friends count {ret.persons?.Count ?? 0}");
        foreach (var person in ret.persons ?? [])
            data.Add(person)?.Set("distance", person!.distance);
        data.CallIfPresent("BatchNearbyPersons");
        data.CallIfPresent("NotifyNearbyPersonsChange");
        data.CallIfPresent("NotifyLBSFriendsToServer");
    });

    public void CleanNearbyPersons()
    {
        var data = PersonsInScript.Find(NEARBY_DATA);
        data?.CallIfPresent("CleanLocation", true);
        data?.CallIfPresent("CleanNearbyPersons", true);
    }
}
