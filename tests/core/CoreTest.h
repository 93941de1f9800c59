#pragma once

#include "bases/Popup.h"
#include "core/HttpGet.h"
#include "data/Terms.h"
#include "engine/services/Files.h"
#include "tests/support/Game.h"

/// Stands for a screen: notes what it is told, and hands the back key to the popups.
class Witness : public Layer
{
public:
    Witness() { setKeysEnabled(true); }

    void first() { heard.push_back("first"); }
    void second() { heard.push_back("second"); }
    void third() { heard.push_back("third"); }
    void pressed(Object* sender) { heard.push_back(sender ? static_cast<Node*>(sender)->name() : "code"); }
    void onRecvPacket(const Reply& reply) { replies.push_back(reply); }
    bool backPressed() override
    {
        if (!popups().closeFront())
            heard.push_back("back");
        return true;
    }

    std::vector<std::string> heard;
    std::vector<Reply> replies;
};

using Heard = std::vector<std::string>;

/// Signed in, with a witness on an otherwise empty scene.
class CoreTest : public GameTest
{
protected:
    CoreTest()
    {
        signIn();
        screen = create<Witness>();
        runningScene()->addChild(screen);
    }

    /// Everything that the witness was told since the last call.
    Heard heard() { return std::exchange(screen->heard, {}); }

    bool ask(const std::string& id, const SendOptions& options = {})
    {
        return HttpGet::getInstance()->send(id, gameAddress("/_content/any.php"), screen.get(), &Witness::onRecvPacket,
                                            options);
    }

    /// A whole exchange whose reply holds these members besides its id and, unless they say otherwise, success.
    Reply exchange(const std::string& members, const std::string& id = "A09999", const SendOptions& options = {})
    {
        Json::Value body = json("{" + members + "}");
        body["rc"] = "C" + id.substr(1);
        if (!body.isMember("err"))
            body["err"] = "100";
        server.send(id, body.toStyledString());
        ask(id, options);
        settle();
        return screen->replies.back();
    }

    /// A button that tells the witness its name.
    Button* addButton(Node* parent, const std::string& name, Point at)
    {
        auto* button = create<Button>();
        button->setName(name);
        button->setPreferredSize({60, 60});
        button->setPosition(at);
        button->setHandler({screen.get(), &Witness::pressed});
        parent->addChild(button);
        return button;
    }

    /// Touches a place, whether or not anything there listens.
    void touch(Point at)
    {
        tapAt(at);
        settle();
    }

    /// Covers the scene with another one and comes back.
    void visitAnotherScene()
    {
        director().push(create<Scene>());
        frame(3);
        director().pop();
        settle();
    }

    Ref<Witness> screen;
};
