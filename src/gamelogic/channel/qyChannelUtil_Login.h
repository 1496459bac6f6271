#pragma once

// How players sign in. First with their channel, which ends in the sign-in state of the device's bridge;
// then, once for each such sign-in, with the login server, which gives the ticket for the game.
namespace qyChannelUtil_Login {

/// Starts the channel's sign-in: a stored one goes on by itself.
void onSdkLogin();
/// The same for channels other than the game's own account platform.
void callsdkLogin();
/// Who leaves before a stored sign-in has gone on isn't signed in any more.
void stopResuming();
/// Ends the sign-in, and all that is under way for its account on any line.
void leaveAccount();
/// Signs in with the stored ticket, past the login server. False when none is stored.
bool sdkLocalTicketLogin();

/// Asks the login server for a ticket whenever a sign-in was completed. Every frame of the login screen.
void followSignIn();
/// After each ticket.
void initSdkLoginState();

/// After the login server has refused the channel's token.
void onLoginTokenValidByChanelType();
/// Takes the player out of the game who has signed out in the channel's kit. Every frame of the game.
void checkSdkLoginStateChange();

/// Whether the application is known to be so old that the player must update.
bool bNeedUpdateApp();

}  // namespace qyChannelUtil_Login
