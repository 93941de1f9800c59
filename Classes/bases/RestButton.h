#pragma once

class Button;

/// A button that has sent something can't be pressed again for a while: the reply may be slow, or a refusal.
void restButton(Button* button, float seconds = 5);
