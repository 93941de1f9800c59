/*
 * Registers the showcase's layout classes by name, and the names under which one of its tabs or
 * pages can be opened.
 */
#include "core/WaysIn.h"
#include "showcase/Showcase.h"

static const AtStart kShowcase([] {
    registerLayoutClass<ShowcasePage>("ShowcasePage");
    registerLayoutClass<ShowcaseFrames>("ShowcaseFrames");
    registerLayoutClass<ShowcaseControls>("ShowcaseControls");
    registerLayoutClass<ShowcaseTweens>("ShowcaseTweens");
    registerLayoutClass<ShowcaseSpace>("ShowcaseSpace");

    int tab = 0;
    // The list's order is the tab order: ShowcaseFrames captures 0 and ShowcaseSpace 3.
    for (const char* name : {"ShowcaseFrames", "ShowcaseControls", "ShowcaseTweens", "ShowcaseSpace"})
        registerWayIn(name, [tab = tab++] { openShowcase(tab); });
    for (const char* name : {"Showcase", "TabView"})
        registerWayIn(name, [] { openShowcase(0); });
    for (const int mark : {203, 204, 206, 207, 208, 1401}) {
        // The page is pushed after tab 0 has been opened.
        registerWayIn("ShowcaseMark" + std::to_string(mark), [mark] {
            openShowcase(0);
            pushShowcasePage(mark);
        });
    }
});
