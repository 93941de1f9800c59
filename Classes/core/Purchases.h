#pragma once

class Reply;

// Purchases for money that are still under way.

/// A receipt was refused for good: the phone's store forgets the purchase.
bool endsPurchase(const Reply& reply);
/// For what was paid while another purchase was awaited, each in its turn.
void waitForNextRecharge();
/// At the title nobody waits: the next sign-in brings what has been paid.
void forgetRecharges();
