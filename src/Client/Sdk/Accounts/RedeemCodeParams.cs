namespace Courtlark.Client;

/// <summary>The account service's request of <see cref="RedeemCode"/>. Names and order are those of the JSON members.</summary>
public sealed record RedeemCodeParams(
    string game_id, string channel_id, string code, string uid, string open_id, string area_id, string plat_id, string partition, string qa_info);
