#include "data/DataFiles.h"

#include "core/VeskCommon.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

/// Where a language's data files stand, by language index. Japanese players read English.
static std::string languageFolder(int languageIndex)
{
    static constexpr const char* kFolders[] = {"ENG/", "", "RUS/", "DEU/", "ENG/", "SPA/", "CHN/", "TWN/"};
    const bool known = languageIndex >= 0 && languageIndex < static_cast<int>(std::size(kFolders));
    return std::string("data/") + kFolders[known ? languageIndex : 0];
}

bool loadXmlDoc(pugi::xml_document& document, const std::string& fileName)
{
    document.reset();
    std::string path = languageFolder(common().languageIndex) + fileName;
    if (!isVeskFileExist(path))
        path = "data/" + fileName;
    const auto content = files().read(path);
    return content && document.load_buffer(content->data(), content->size());
}

bool loadLeagueServerXmlDoc(pugi::xml_document& document)
{
    return loadXmlDoc(document, format("vqdata_league_%d.xml", common().serverId));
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
