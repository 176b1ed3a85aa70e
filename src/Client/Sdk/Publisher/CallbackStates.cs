using System.Text.Json;

namespace Tovik;

/// <summary>A developer's choice of the outcome of each canned result: empty for success, or the name of one of <see cref="eFlag"/>.</summary>
public sealed class CallbackStates
{
    internal static string file = Environment.CurrentDirectory + "/Assets/Tovik/Editor/Resources/CallbackSettings.txt";

    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public string loginState = "", authState = "", shareState = "", relationState = "", wakeupState = "", groupState = "", cardState = "", locationState = "", nearbyState = "";

    /// <summary>Null without the file, which is the normal case.</summary>
    public static CallbackStates? Load()
    {
        try
        {
            return JsonSerializer.Deserialize<CallbackStates>(File.ReadAllText(file), options);
        }
        catch (Exception error) when (error is JsonException || SafeFiles.IsFileError(error))
        {
            Log.Info(error.Message);
            return null;
        }
    }

    public bool Update()
    {
        try
        {
            File.WriteAllText(file, JsonSerializer.Serialize(this, options));
            return true;
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Info(error.Message);
            return false;
        }
    }
}
