/*
 * Takes buff_round_type from the JSON text of the first call and ignores later calls. The flag is
 * set before parsing, so text that fails to parse also counts and leaves the default 0.
 */
#include "warprocess/screen/VeskWarProcessOption.h"

#include "core/Store.h"
#include "engine/services/ParseJson.h"

#include <utility>

void VeskWarProcessOption::ParseOption(const std::string& text)
{
    if (std::exchange(IS_PARSE_COMPLETED, true))
        return;
    if (const std::optional<Json::Value> options = parseJson(text))
        BUFF_ROUND_TYPE = JsonView(*options).at("buff_round_type").integer();
}
