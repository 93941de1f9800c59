#include "data/DataFiles.h"

#include "core/Session.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/ParseXml.h"

constexpr const char *kCommonFolder = "data/", *kEnglishFolder = "data/ENG/";

/// Where a language's data files stand, by language index. Korean has the common folder; Japanese players read English.
static const char* languageFolder(int languageIndex)
{
    static constexpr const char* kFolders[] = {kEnglishFolder, kCommonFolder, "data/RUS/", "data/DEU/",
                                               kEnglishFolder, "data/SPA/",   "data/CHN/", "data/TWN/"};
    const bool known = languageIndex >= 0 && languageIndex < static_cast<int>(std::size(kFolders));
    return known ? kFolders[languageIndex] : kEnglishFolder;
}

/// The first whole file wins: the language's, the common one, and at last the English one, which ships with the game.
bool loadXmlDoc(pugi::xml_document& document, const std::string& fileName)
{
    document.reset();
    for (const char* folder : {languageFolder(session().languageIndex), kCommonFolder, kEnglishFolder}) {
        if (!files().exists(folder + fileName))
            continue;
        if (readXml(document, folder + fileName))
            return true;
        logLine("The data file %s%s is broken", folder, fileName.c_str());
    }
    return false;
}

bool loadLeagueServerXmlDoc(pugi::xml_document& document)
{
    return loadXmlDoc(document, format("vqdata_league_%d.xml", session().serverId));
}

bool staysInFolder(const std::string& name)
{
    return !name.empty() && !name.starts_with('/') && name.find("..") == std::string::npos &&
           name.find('\\') == std::string::npos && name.find('\0') == std::string::npos;
}

bool isVeskFileExist(const std::string& path)
{
    return !path.empty() && files().exists(path);
}
