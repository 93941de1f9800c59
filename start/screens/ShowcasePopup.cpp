// The smallest popup that does something: it asks the server, closes, and tells what came of it. A sample to copy from.

#include "bases/Popup.h"
#include "bases/RestButton.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "popups/VeskActionPopup.h"
#include "start/screens/WaysIn.h"

namespace
{
// The names in bind must match the layout that the way in below reads. The count is read from the
// store twice, in fill for the label and in tellResult for the announcement.
class ShowcasePopup : public Popup
{
public:
    void bind(Binder& layout) override
    {
        BIND(layout, mHeroes, mButtonCount);
        layout.button("onCloseClicked", this, &ShowcasePopup::close);
        layout.button("onCountClicked", this, &ShowcasePopup::onCountClicked);
    }

private:
    void fill() override { setText(mHeroes, format("%d heroes when last counted", store("C16000.hero_list").size())); }

    void onCountClicked()
    {
        // The button is rested before the request goes out, not when the reply comes.
        restButton(mButtonCount);
        // The reply is handled in the name of this popup. It goes through closeThen, so the
        // announcement belongs to the closing and is not made over an open popup.
        ask("A16000", "/_content/hero_info.php", {}, {this, [this] { closeThen(this, &ShowcasePopup::tellResult); }});
    }
    void tellResult() { announce({.name = format("%d heroes", store("C16000.hero_list").size())}); }

    Ref<Label> mHeroes;
    Ref<Button> mButtonCount;
};

const AtStart kShowcasePopup([] {
    registerLayoutClass<ShowcasePopup>("ShowcasePopup");
    registerWayIn("ShowcasePopup", [] { popups().addModalPopup(readLayout<Popup>("ccb/showcase/ShowcasePopup")); });
});
} // namespace
