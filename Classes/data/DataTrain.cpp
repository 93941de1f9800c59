/*
 * Finds a training price by walking the groups until one has both the job and the level.
 */
#include "data/DataTrain.h"

#include <sstream>

/// A group serves several jobs: "1 12 23".
static bool listsJob(const std::string& jobs, int jobId)
{
    // Whole words are compared as numbers, so job 2 isn't found in "1 12 23".
    std::istringstream words(jobs);
    for (std::string word; words >> word;)
        if (DataText(word).number() == jobId)
            return true;
    return false;
}

DataText DataTrain::getTrainSpec(int jobId, int level, const std::string& field)
{
    for (const pugi::xml_node& group : file().records())
        if (listsJob(textOf(group, kLayout.key), jobId))
            if (const pugi::xml_node found = childByKey(group, "herotraindata", "level", level))
                return textOf(found, field);
    return kLayout.unknown;
}
