#pragma once

#include <functional>

class Node;

/// Fills a screen that has just entered. Nobody has to leave and come back after a bad moment of the line: what the
/// screen asks for is asked once more if its answer gets lost, and a screen that was opened before one knew what has
/// become of an order is filled again. Both happen as soon as the server is heard from again.
void fillScreen(Node* screen, const std::function<void()>& fill);

/// Some questions wait until the server is heard from again.
bool hasHeldQuestions();
