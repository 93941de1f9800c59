/*
 * Loads the game's XML tables for the current language and answers lookups of texts, settings,
 * servers, administrators and forbidden words. One shared object holds the parsed documents, and
 * the static getters reach it through getInstance(), which builds it on first use. The constructor
 * reads just vqbasic.xml, so init() has to succeed before the other tables can be relied on.
 * init() also derives the two delays and the two chat maps from the documents. Lookups chain
 * through pugixml nodes, whose null node yields empty text instead of failing.
 */
#include "data/Terms.h"

#include "core/Format.h"
#include "core/Session.h"
#include "core/Store.h"
#include "data/DataFiles.h"
#include "engine/drawing/Characters.h"
#include "engine/services/Files.h"
#include "engine/services/ParseXml.h"

#include <algorithm>
#include <memory>
#include <unordered_set>

static std::unique_ptr<Terms>& instance()
{
    static std::unique_ptr<Terms> terms;
    return terms;
}

Terms* Terms::getInstance()
{
    // The pointer is set only after the constructor has returned, so nothing the constructor calls
    // may go through getInstance(): it would find no object and start another.
    if (!instance())
        instance().reset(new Terms);
    return instance().get();
}

// The next getInstance() builds an object that again knows only vqbasic.xml until init() runs.
// Nodes handed out earlier, such as those of getTitles(), point into the deleted documents and
// must not be kept.
void Terms::destroyInstance()
{
    instance().reset();
}

// Fills the gaps of one level and goes down where English has a group. With error1 in the language
// and error1 and error2 in English, the group "error" is known, so the call for it adds just
// error2.
static void addMissing(pugi::xml_node texts, const pugi::xml_node& english)
{
    // Taken before anything is added: when English has several entries of one new name, each of
    // them is copied.
    std::unordered_set<std::string_view> known;
    for (const pugi::xml_node& text : texts.children())
        known.insert(text.name());
    for (const pugi::xml_node& text : english.children()) {
        if (!known.contains(text.name()))
            texts.append_copy(text);
        else if (text.first_child().type() == pugi::node_element)
            addMissing(texts.child(text.name()), text);
    }
}

/// What the data in use lack, a language's or a package's, is said in the English that ships with the game.
static bool loadTexts(pugi::xml_document& document, const char* fileName)
{
    if (!loadXmlDoc(document, fileName))
        return false;
    // Folders are taken in order and each fills only what is still missing, so an earlier folder's
    // English wins. append_copy copies whole subtrees, so the English document may go after each
    // round.
    for (const std::string& folder : files().searchPaths())
        if (pugi::xml_document english; readXml(english, folder + "data/ENG/" + fileName))
            addMissing(document.child("term"), english.child("term"));
    return true;
}

Terms::Terms()
{
    loadTexts(termDoc, "vqbasic.xml");
}

static Characters charactersOf(int languageIndex)
{
    using enum Characters;
    constexpr int kKorea = 1, kChina = 6, kTaiwan = 7;
    return languageIndex == kKorea    ? Korean
           : languageIndex == kChina  ? Simplified
           : languageIndex == kTaiwan ? Traditional
                                      : Japanese;
}

bool Terms::init()
{
    struct File {
        pugi::xml_document& document;
        const char* name;
    };
    auto loadAll = [](std::initializer_list<File> wanted) {
        return std::all_of(wanted.begin(), wanted.end(),
                           [](const File& one) { return loadXmlDoc(one.document, one.name); });
    };

    setCharacters(charactersOf(session().languageIndex));
    if (!loadTexts(termDoc, "vqterm.xml"))
        return false;
    // all_of stops at the first failure. The settings belong in this first group, because the
    // administrators and delays below are taken from settingDoc.
    if (!loadAll({{heroDataDoc, "vqdata_herodata.xml"},
                  {tronDataDoc, "vqdata_trondata.xml"},
                  {tronOptionDoc, "vqdata_tronoption.xml"},
                  {nickDoc, "vqdata_nick.xml"},
                  {tipDoc, "vqterm_tip_new.xml"},
                  {dailyBonusDoc, "vqdata_dailybouns.xml"},
                  {settingDoc, "vqdata_setting.xml"}}))
        return false;
    makeChatAdminMap();
    readDelay("delay_autobattle", delayAutoBattle);
    readDelay("delay_tip", delayTip);

    if (!loadAll({{npcNewDoc, "vqdata_npcnew.xml"}, {npcMonsterDoc, "vqdata_npcmonster.xml"}}))
        return false;
    if (Session::IsVersionMirel() && !loadXmlDoc(heroTableDoc, "vqjapan_herotable.xml"))
        return false;
    if (!loadAll({{vsEventDoc, "vqdata_vsevent.xml"}, {abuseDoc, "vqterm_abuse.xml"}}))
        return false;
    makeChatAbuseMap();
    return true;
}

// A missing or empty entry leaves the delay as it was, at first the default from the class.
void Terms::readDelay(const char* key, float& delay)
{
    const std::string text = settingDoc.child("settingdata").child_value(key);
    if (!text.empty())
        delay = static_cast<float>(DataText(text).real());
}

// The node decides, not its text: an entry that exists but is empty gives "", and only a missing
// one shows its key, as in "? <ok>".
static std::string textOrMiss(const pugi::xml_node& found, const char* miss, const std::string& key)
{
    return found ? found.child_value() : miss + (" <" + key + ">");
}

std::string Terms::getTerm(const std::string& key)
{
    return textOrMiss(getInstance()->termDoc.child("term").child(key.c_str()), "?", key);
}

bool Terms::hasTerm(const std::string& key)
{
    return getInstance()->termDoc.child("term").child(key.c_str());
}

std::string Terms::getErrorMsg(const std::string& code)
{
    const pugi::xml_node errors = getInstance()->termDoc.child("term").child("error");
    return textOrMiss(errors.child(("error" + code).c_str()), "unknown error", code);
}

std::string Terms::getChatErrorMsg(int n)
{
    const pugi::xml_node errors = getInstance()->termDoc.child("term").child("error").child("chat_error");
    const std::string key = "chat_error" + std::to_string(n);
    return textOrMiss(errors.child(key.c_str()), "unknown error", key);
}

// Both rounds are needed for a name encoded twice: "%2541" becomes "%41" and then "A".
std::string Terms::getURLDecode(const std::string& text)
{
    return urlDecode(urlDecode(text));
}

std::string Terms::getPlanetName(int size, int environment, const std::string& name)
{
    const int sizeStep = size < 40 ? 1 : size < 45 ? 2 : size < 50 ? 3 : 4;
    const bool known = environment >= 1 && environment <= 5;
    return getTerm(format("planet_size%d", sizeStep)) +
           (known ? getTerm(format("planet_enviroment%d", environment)) : "?") +
           (name.size() > 2 ? name.substr(2) : "???");
}

DataText Terms::getSettingInfo(const std::string& key, const std::string& sub)
{
    const pugi::xml_node found = getInstance()->settingDoc.child("settingdata").child(key.c_str());
    return sub.empty() ? found.child_value() : found.child_value(sub.c_str());
}

static pugi::xml_node servers(const pugi::xml_document& settings)
{
    return settings.child("settingdata").child("server_info");
}

DataText Terms::getSettingServerInfo(const std::string& key, const std::string& id)
{
    return childByKey(servers(getInstance()->settingDoc), "server", "id", id).child_value(key.c_str());
}

DataText Terms::getSettingServerInfo(const std::string& key, int id)
{
    return childByKey(servers(getInstance()->settingDoc), "server", "id", id).child_value(key.c_str());
}

DataText Terms::getSettingServerInfoByIndex(const std::string& key, int n)
{
    return childAt(servers(getInstance()->settingDoc), "server", n).child_value(key.c_str());
}

int Terms::getSettingServerInfoNum()
{
    return countChildren(servers(getInstance()->settingDoc), "server");
}

int Terms::getServerLanguage()
{
    // Indexed by the session's language index: 0 gives 2, 5 gives 7 and 6 gives 6. An index
    // outside the table counts as 0.
    static constexpr int kByLanguageIndex[] = {2, 1, 3, 4, 5, 7, 6, 8};
    const int index = session().languageIndex;
    return index >= 0 && index < static_cast<int>(std::size(kByLanguageIndex)) ? kByLanguageIndex[index]
                                                                               : kByLanguageIndex[0];
}

int Terms::getSettingNoticeLangInfo(int serverLanguage)
{
    constexpr int kEnglish = 2;
    const pugi::xml_node languages = getInstance()->settingDoc.child("settingdata").child("notice_lang_setting");
    const pugi::xml_node found = childByKey(languages, "notice_lang", "lang_id", serverLanguage);
    return found ? numberOf(found, "notice_id") : kEnglish;
}

bool Terms::isValidServerLang(int serverId)
{
    // The search goes on past a record that lacks the language, so several records with one id
    // count together.
    for (const pugi::xml_node& server : servers(getInstance()->settingDoc).children("server"))
        if (numberOf(server, "id") == serverId)
            for (const pugi::xml_node& language : server.child("langs").children("lang"))
                if (DataText(language.child_value()).number() == getServerLanguage())
                    return true;
    return false;
}

void Terms::makeChatAdminMap()
{
    // Cleared first, so that a reload drops people no longer listed. Of two entries with one id
    // the later stays.
    chatAdminMap.clear();
    for (const pugi::xml_node& admin : settingDoc.child("settingdata").child("chat_admin_list").children("admin"))
        chatAdminMap[numberOf(admin, "id")] = textOf(admin, "name");
}

bool Terms::isChatAdmin(int id, const std::string& name)
{
    const auto& admins = getInstance()->chatAdminMap;
    const auto admin = admins.find(id);
    return admin != admins.end() && admin->second == name;
}

void Terms::makeChatAbuseMap()
{
    chatAbuseMap.clear();
    for (const pugi::xml_node& nick : abuseDoc.child("veskterm_abuse").children("nick")) {
        const std::string word = nick.child_value();
        // An empty word would be found in every text and would hold the loop in abuseReplace() at
        // one place forever.
        if (!word.empty())
            chatAbuseMap[word] = std::string(word.size(), 'x');
    }
}

/// Only the letters a to z have another case here; the bytes of longer characters stay.
static std::string upperCase(std::string text)
{
    for (char& letter : text)
        if (letter >= 'a' && letter <= 'z')
            letter -= 'a' - 'A';
    return text;
}

// Both sides are raised to capitals, so a listed "aBc" is found in "xABCx".
bool Terms::abuseCheck(const std::string& text)
{
    const std::string upper = upperCase(text);
    const auto& words = getInstance()->chatAbuseMap;
    return std::any_of(words.begin(), words.end(),
                       [&](const auto& entry) { return upper.find(upperCase(entry.first)) != std::string::npos; });
}

bool Terms::abuseReplace(std::string& text)
{
    bool found = false;
    for (const auto& [word, mask] : getInstance()->chatAbuseMap) {
        // The mask is as long in bytes as the word, so the text keeps its length. The search goes
        // on behind the mask, or a listed word made only of x would be found again without end.
        for (size_t at = text.find(word); at != std::string::npos; at = text.find(word, at + mask.size())) {
            text.replace(at, word.size(), mask);
            found = true;
        }
    }
    return found;
}
