#pragma once

#include "tests/support/Game.h"

/// The signed-in game with an empty scene to put small layouts on.
class KvStage : public GameTest
{
protected:
    KvStage() { signIn(); }

    /// A node of 200 by 100 points with these children, on stage.
    Node* put(const std::string& children, const std::string& attributes = "size='200x100' at='0,0'")
    {
        Node* root = readLayoutText("<layout><node tag='1' " + attributes + ">" + children + "</node></layout>");
        EXPECT_EQ(takeLayoutMistakes(), std::vector<std::string>());
        runningScene()->addChild(root);
        return root->childByTag(1);
    }

    /// The different texts that a label shows, one after the other, within so many frames.
    std::vector<std::string> textsOf(const Label* label, int frames)
    {
        std::vector<std::string> texts;
        for (std::string last = label->text(); frames-- > 0; last = label->text()) {
            frame();
            if (label->text() != last)
                texts.push_back(label->text());
        }
        return texts;
    }
};

using Texts = std::vector<std::string>;
inline const std::string kCoin = " image='img/icon/i-r-gold.png' ";
