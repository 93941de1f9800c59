#pragma once

class Node;

/// The open popup that the back key closes next, or null.
Node* frontPopup();
