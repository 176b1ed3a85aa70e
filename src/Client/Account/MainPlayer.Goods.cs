namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public Dictionary<string, Goods> AllGoodsList = [];
    public Dictionary<string, Goods> RoleGoodsList = [];
    public Dictionary<string, Goods> SkillGoodsList = [];
    public Dictionary<string, Goods> GoalShowGoodsList = [];
    public Dictionary<string, Goods> FavoriteGoodsList = [];
    public Dictionary<string, Goods> ConsumeGoodsList = [];
    public Dictionary<string, Goods> EquipmentGoodsList = [];
    public Dictionary<string, Goods> FashionGoodsList = [];
    public Dictionary<string, Goods> TrainingList = [];
    public Dictionary<string, Goods> MaterialList = [];
    public Dictionary<string, Goods> BadgeGoodsList = [];
    public Dictionary<string, Goods> IconFrameGoodsList = [];
    public Dictionary<string, Goods> IconChallengeGoodsList = [];
    public Dictionary<string, Goods> HeadIconGoodsList = [];
    public Dictionary<string, Goods> IconDecorateGoodsList = [];
    public Dictionary<string, Goods> AudioGoodsList = [];
    public Dictionary<string, Goods> BallGoodsList = [];
    public Dictionary<string, Goods> SKinFXBallGoodsList = [];
    public Dictionary<string, Goods> DiscountTicketList = [];
}
