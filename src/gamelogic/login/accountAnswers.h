#pragma once

class qyHttpMsgHandler;

/// Tells the handler what the account platform's answers mean.
void plugAccountAnswers(qyHttpMsgHandler& into);
