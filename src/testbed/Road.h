#pragma once

class Traveller;

// The stretches of a new player's way through the game, in their order. Each throws `Lost` where it can't go
// on.
namespace road {

/// From the login screen to the server's notice.
void signUp(Traveller& player);
/// Past the notice, agreeing to the rules, into the chosen server.
void enterServer(Traveller& player);
void waitForCity(Traveller& player);

}  // namespace road
