#include "tests/fuzz/Mutations.h"

#include <pugixml.hpp>

namespace
{
const std::string& oddText(Chance& chance)
{
    static const std::vector<std::string> odd{"",
                                              "0",
                                              "-1",
                                              "1",
                                              "65535",
                                              "2147483647",
                                              "-2147483649",
                                              "99999999999999999999",
                                              "1e308",
                                              "nan",
                                              "%s%n",
                                              "%d",
                                              "{{num}}",
                                              "'",
                                              "\"",
                                              "&#0;",
                                              "../../x",
                                              "/",
                                              "\xff",
                                              "안녕",
                                              "yes",
                                              "0.0000001",
                                              "100%",
                                              "1x1",
                                              "-5x70000",
                                              std::string(3000, 'a'),
                                              "a.png",
                                              ",",
                                              "a:b",
                                              "1,2,3,4,5",
                                              " ",
                                              "\n"};
    return odd[below(odd.size(), chance)];
}

std::vector<pugi::xml_node> elementsOf(const pugi::xml_node& root)
{
    struct Walk : pugi::xml_tree_walker {
        std::vector<pugi::xml_node> found;
        bool for_each(pugi::xml_node& node) override
        {
            if (node.type() == pugi::node_element)
                found.push_back(node);
            return true;
        }
    } walk;
    pugi::xml_node(root).traverse(walk);
    return walk.found;
}

void mutateElement(pugi::xml_node node, const std::string& other, Chance& chance)
{
    std::vector<pugi::xml_attribute> attributes;
    for (const pugi::xml_attribute attribute : node.attributes())
        attributes.push_back(attribute);
    const size_t deed = below(8, chance);
    if (deed < 3 && !attributes.empty()) {
        pugi::xml_attribute attribute = attributes[below(attributes.size(), chance)];
        if (deed == 0)
            node.remove_attribute(attribute);
        else if (deed == 1)
            attribute.set_value(oddText(chance).c_str());
        else
            attribute.set_value(mutated(attribute.value(), {}, chance).c_str());
    } else if (deed < 5) {
        pugi::xml_document lender;
        lender.load_buffer(other.data(), other.size());
        const std::vector<pugi::xml_node> lent = elementsOf(lender);
        if (!lent.empty() && deed == 3)
            node.append_copy(lent[below(lent.size(), chance)]);
        else if (!lent.empty())
            for (const pugi::xml_attribute attribute : lent[below(lent.size(), chance)].attributes())
                node.append_attribute(attribute.name()).set_value(attribute.value());
    } else if (deed == 5 && node.parent()) {
        node.parent().append_copy(node);
    } else if (deed == 6 && node.text()) {
        node.text().set(oddText(chance).c_str());
    } else if (node.parent().type() == pugi::node_element) {
        node.parent().remove_child(node);
    }
}

void collect(Json::Value& json, std::vector<Json::Value*>& found)
{
    found.push_back(&json);
    if (json.isArray() || json.isObject())
        for (Json::Value& inner : json)
            collect(inner, found);
}
} // namespace

size_t below(size_t end, Chance& chance)
{
    return end ? chance() % end : 0;
}

std::string mutated(std::string text, const std::vector<std::string>& others, Chance& chance)
{
    for (size_t times = 1 + below(4, chance); times > 0; --times) {
        const size_t at = below(text.size() + 1, chance),
                     length = below(std::min<size_t>(text.size() - at, 64) + 1, chance);
        const size_t digit = text.find_first_of("0123456789", at);
        switch (below(8, chance)) {
        case 0:
        case 1:
            if (at < text.size())
                text[at] = static_cast<char>(text[at] ^ 1 << below(8, chance));
            break;
        case 2:
            if (at < text.size())
                text[at] = "\0\1\x7f\x80\xff\xc0\xda\xd8"[below(8, chance)];
            break;
        case 3:
            text.erase(at, length);
            break;
        case 4:
            text.insert(at, text.substr(at, length));
            break;
        case 5:
            if (!others.empty()) {
                const std::string& lender = others[below(others.size(), chance)];
                text.replace(at, length, lender.substr(below(lender.size() + 1, chance), length));
            }
            break;
        case 6:
            if (digit != std::string::npos)
                text.replace(digit,
                             std::max<size_t>(text.find_first_not_of("0123456789", digit), digit) - digit < 20
                                 ? text.find_first_not_of("0123456789", digit) - digit
                                 : 1,
                             oddText(chance));
            break;
        default:
            if (below(4, chance) == 0)
                text.resize(at);
            else
                text.insert(at, oddText(chance));
        }
    }
    return text;
}

std::string mutatedXml(const std::string& text, const std::vector<std::string>& others, Chance& chance)
{
    if (below(10, chance) == 0)
        return mutated(text, others, chance);
    pugi::xml_document document;
    document.load_buffer(text.data(), text.size());
    for (size_t times = 1 + below(5, chance); times > 0; --times) {
        const std::vector<pugi::xml_node> elements = elementsOf(document);
        if (!elements.empty())
            mutateElement(elements[below(elements.size(), chance)], others[below(others.size(), chance)], chance);
    }
    std::ostringstream out;
    document.save(out, "", pugi::format_raw);
    return out.str();
}

Json::Value mutated(Json::Value json, Chance& chance)
{
    for (size_t times = 1 + below(4, chance); times > 0; --times) {
        std::vector<Json::Value*> values;
        collect(json, values);
        Json::Value& value = *values[below(values.size(), chance)];
        const Json::Value other = *values[below(values.size(), chance)];
        const size_t kind = below(9, chance);
        if (kind == 0)
            value = Json::nullValue;
        else if (kind == 1)
            value = static_cast<Json::Int64>(chance()) << 20;
        else if (kind == 2)
            value = oddText(chance);
        else if (kind == 3)
            value = Json::arrayValue;
        else if (kind == 4)
            value = Json::objectValue;
        else if (kind == 5)
            value = -1;
        else if (kind == 6)
            value = 1e300;
        else if (kind == 7 && value.isArray() && !value.empty())
            value.resize(value.size() - 1);
        else
            value = other;
    }
    return json;
}
