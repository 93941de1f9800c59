/*
 * Takes the battle's options from a JSON text, once: the flag is set before parsing, so later
 * calls return at once whatever the first text held.
 */
#include "warprocess/VeskWarProcessOption.h"

#include "core/Store.h"

#include <utility>

void VeskWarProcessOption::ParseOption(const std::string& text)
{
    if (std::exchange(IS_PARSE_COMPLETED, true))
        return;
    Json::Value options;
    if (Json::Reader().parse(text, options))
        BUFF_ROUND_TYPE = JsonView(options).at("buff_round_type").integer();
}
