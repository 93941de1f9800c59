#pragma once

// Purchases for money that are still under way.

/// For what was paid while another purchase was awaited, each in its turn.
void waitForNextRecharge();
/// At the title nobody waits: the next sign-in brings what has been paid.
void forgetRecharges();
