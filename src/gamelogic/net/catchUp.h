#pragma once
#include "gamelogic/net/Acks.h"

/// An answer went down with the connection. Nobody knows whether the server has done what was asked for.
void noteLostAnswer(MessageId answer);
void forgetLostAnswers();

/// Takes the game login after a broken connection. It brings the effects of the lost answers: their gains are
/// shown now, and windows no longer offer what is done.
void catchUp(const Answer& login);
