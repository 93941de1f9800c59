#pragma once

#include <string>

class Node;
class Object;
class Popup1Full;
class Popup2Full;
class Popup3Full;

/// What a two-button dialog is made from; empty texts take the usual ones.
struct Popup2Options {
    Object* owner = nullptr;
    std::string body;
    std::string button0{};
    std::string button1{};
    bool sixResources = false;
    std::string title{};
    int materialRows = 0;
    bool exter = false;
    int tag = -1;
    std::string timeText{};
};

struct Popup3Options {
    Object* owner = nullptr;
    std::string body;
    std::string button0{};
    std::string button1{};
    std::string button2{};
    bool sixResources = false;
    bool exter = false;
    int tag = -1;
};

// --- The three generic dialogs, on the running scene; null when the layout yields none ---
Popup1Full* commonPopup1(const std::string& body, const std::string& buttonText = "", Node* parent = nullptr,
                         int tag = -1);
Popup1Full* commonErrorPopup1(const std::string& code);
Popup2Full* commonPopup2(const Popup2Options& options);
Popup3Full* commonPopup3(const Popup3Options& options);
