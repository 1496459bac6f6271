#pragma once

class Traveller;

/// Agrees where a purchase leads to the store: the desktop's takes no money.
void payInStore(Traveller& player);
