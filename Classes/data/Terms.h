#pragma once

#include "data/DataText.h"
#include "data/ImagePaths.h"

#include <map>
#include <string>
#include <vector>

class Sprite;

namespace veskdatas
{
/// One fleet of a monster.
struct NpcMonster {
    int npc_fleet_id = 0;
    int ship_num = 0;
    std::string image;
};
} // namespace veskdatas

/// Everything that depends on the player's language or has a key: texts, errors, settings, small tables, pictures.
/// A key without a text shows itself, so that a missing one is seen on the screen.
class Terms : public ImagePaths
{
public:
    /// Knows at first only the few texts that the loading screen needs.
    static Terms* getInstance();
    static void destroyInstance();

    /// Reads all files in the language of the moment. Ends at the first that fails and keeps the rest as it was.
    bool init();

    // Texts
    static std::string getTerm(const std::string& key);
    static std::string getBasic(const std::string& key) { return getTerm(key); }
    static bool hasTerm(const std::string& key);
    static bool isExistTerm(const std::string& key) { return hasTerm(key); }
    static std::string getErrorMsg(const std::string& code);
    static std::string getChatErrorMsg(int n);
    /// Names come encoded twice from some servers.
    static std::string getURLDecode(const std::string& text);
    /// Size and surroundings in words, and the number that the server's name ends in.
    static std::string getPlanetName(int size, int environment, const std::string& name);

    // Settings and servers
    static DataText getSettingInfo(const std::string& key, const std::string& sub = "");
    static DataText getSettingServerInfo(const std::string& key, const std::string& id);
    static DataText getSettingServerInfo(const std::string& key, int id);
    static DataText getSettingServerInfoByIndex(const std::string& key, int n);
    static int getSettingServerInfoNum();
    /// The number that the servers give the player's language.
    static int getServerLanguage();
    /// The language that notices come in for a server language.
    static int getSettingNoticeLangInfo(int serverLanguage);
    /// Whether a server speaks the player's language.
    static bool isValidServerLang(int serverId);

    // Heroes and trons
    static DataText getHeroJobName(const std::string& jobId);
    static DataText getHeroJobDesc(const std::string& jobId);
    static DataText getHeroJobData(const std::string& jobId, int grade, const std::string& field);
    static DataText getTronName(int tronId) { return tronText(tronId, "name"); }
    static DataText getTronDesc(int tronId) { return tronText(tronId, "desc"); }
    static DataText getTronEffectName(int tronId) { return tronText(tronId, "effect"); }
    static DataText getTronOptionName(int optionId);
    static DataText getExterSpecialName(int optionId) { return getTronOptionName(optionId); }

    // The player's titles
    static DataText getTitleByKey(int id, const std::string& key);
    static bool isTitleKeyExist(int id, const std::string& key = "");
    /// Each race has its own name for a title; 0 is the player's race.
    static DataText getTitleName(int id, int race = 0);
    /// All titles, for the screen that lets the player choose one.
    static pugi::xml_node getTitles();

    // Tips while a battle loads
    /// One tip for the player's level by chance, with its picture after it; an empty node when there is none.
    static pugi::xml_node getTipXmlNodeByLevel();
    static DataText getTipDefaultImgPath();
    static int getTipCount();
    static DataText getTipInfo(int n, const std::string& key);
    static int getTipDefaultImgCount();
    static DataText getTipDefaultImg(int n);

    static DataText getDailyInfo(int n, const std::string& key);

    // Monsters and their raids. Several records may describe one monster: its first answers, all of them count.
    static DataText getRaidInfoByKey(int id, const std::string& key);
    static int getRaidBossFleetNum(int id);
    static DataText getRaidScene(int id, const std::string& key, int n);
    static int getRaidSceneCount(int id);
    static DataText getRaidFeature(int id, int n);
    static int getRaidFeatureCount(int id);
    static std::vector<veskdatas::NpcMonster> getDataNPCMonsterByKey(int id);

    // Heroes as one edition names and draws them
    static pugi::xml_node getHeroTableData(int heroId, int skillId);
    static DataText getJAPHeroName(int heroId, int skillId);
    static std::vector<std::string> getSoundHeroSkill(int heroId, int skillId);

    // Pictures put on sprites; a sprite that a layout lacks is left out. The result is the hero's name in that edition.
    /// The portrait on its grade frame.
    static DataText setHeroImageSmall(Sprite* sprite, int heroId, int skillId = 0);
    static DataText setHeroImageLarge(Sprite* sprite, int heroId, int skillId = 0);
    /// The portrait alone.
    static DataText setHeroImageSmallWithoutBack(Sprite* sprite, int heroId, int skillId = 0);
    static DataText setHeroImageLargeWithoutBack(Sprite* sprite, int heroId, int skillId = 0);
    static DataText setHeroImageFullWithoutBack(Sprite* sprite, int heroId, int skillId = 0);
    static void setHeroImageFaceWithoutBack(Sprite* sprite, int heroId, int skillId = 0);
    static void setHeroImageNameWithoutBack(Sprite* sprite, int heroId, int skillId = 0);
    static void setConquerImageSmall(Sprite* sprite, int id);
    static void setNPCImageSmall(Sprite* sprite, int id, bool grey = false);
    static void setNPCImage(Sprite* sprite, int id, bool grey = false) { setNPCImageSmall(sprite, id, grey); }

    // Rewards of the event of two sides that wait for the player
    static bool hasVSEventTRankReward();
    static bool hasVSEventSRankReward();
    static bool hasVSEventScoreReward();

    // Forbidden words and the people who may speak as administrators
    void makeChatAbuseMap();
    static bool abuseCheck(const std::string& text);
    /// Crosses out forbidden words; true when there were any.
    static bool abuseReplace(std::string& text);
    void makeChatAdminMap();
    static bool isChatAdmin(int id, const std::string& name);

    /// Seconds before a battle that repeats itself presses its button.
    float delayAutoBattle = 1.2f;
    /// Seconds that a tip stays.
    float delayTip = 4.0f;

private:
    Terms();

    static DataText tronText(int tronId, const char* field);
    void readDelay(const char* key, float& delay);

    pugi::xml_document termDoc;
    pugi::xml_document heroDataDoc;
    pugi::xml_document tronDataDoc;
    pugi::xml_document tronOptionDoc;
    pugi::xml_document nickDoc;
    pugi::xml_document tipDoc;
    pugi::xml_document dailyBonusDoc;
    pugi::xml_document settingDoc;
    pugi::xml_document npcNewDoc;
    pugi::xml_document npcMonsterDoc;
    pugi::xml_document heroTableDoc;
    pugi::xml_document vsEventDoc;
    pugi::xml_document abuseDoc;

    std::map<int, std::string> chatAdminMap;
    std::map<std::string, std::string> chatAbuseMap; // each word and what crosses it out
};

/// A text in the player's language.
inline std::string term(const std::string& key)
{
    return Terms::getTerm(key);
}
/// The message for one of the server's codes, or of our own.
inline std::string errorText(const std::string& code)
{
    return Terms::getErrorMsg(code);
}
inline std::string errorText(int code)
{
    return Terms::getErrorMsg(std::to_string(code));
}
/// A number from the settings that ship with the game.
inline int setting(const std::string& key)
{
    return Terms::getSettingInfo(key).number();
}
