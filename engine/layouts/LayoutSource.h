#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// How deep layouts may stand in layouts, and templates in templates.
constexpr int kDeepestNesting = 20;

/// One element of a layout as its author meant it: templates, conditions, repeats and styles are carried out.
struct LayoutSource {
    using Attribute = std::pair<std::string, std::string>;

    std::string kind;
    std::vector<Attribute> attributes;
    std::vector<LayoutSource> children;
    std::string place; // "file:line", for the log

    const std::string* find(std::string_view name) const;
    std::string take(std::string_view name);
    void set(const std::string& name, std::string value);
};

/// Reads a layout's file and everything that it extends. Null when it can't be read; the log says why.
std::unique_ptr<LayoutSource> readLayoutSource(const std::string& name);
std::unique_ptr<LayoutSource> parseLayoutSource(std::string_view text);

/// The common style sheet, "ccb/styles.xml".
class LayoutStyles
{
public:
    /// Puts the attributes of the element's kind and styles below its own.
    void apply(LayoutSource& element);
    /// "#4fd3ff" for a colour's name; the text itself when it is none.
    const std::string& color(const std::string& name);
    void forget();

private:
    struct Style {
        std::string kind, name, extends;
        std::vector<LayoutSource::Attribute> attributes;
    };
    void load();
    const Style* find(const std::string& kind, const std::string& name) const;
    void collect(const LayoutSource& element, const Style& style, LayoutSource& merged, int depth) const;

    std::vector<Style> mStyles;
    std::vector<LayoutSource::Attribute> mColors;
    bool mLoaded = false;
};

LayoutStyles& layoutStyles();

/// A mistake in a layout: one log line, and a place in the list that tests read.
void layoutMistake(const std::string& place, const std::string& what);
