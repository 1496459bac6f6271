#pragma once
#include <string>

class qyHttpMsgHandler;
enum class E_TRAN_TYPE;

// The login server turns a sign-in into a ticket for the game; the area server knows the game servers, the
// account's roles on them and what the operator has to say. Their answers are stored in the login object.

/// The address and query of a login-server request.
void LS_LoginReq(const std::string& text);
void LS_VisitorBind_Req(const std::string& text);
/// Has a guest account made for the device, which then signs in as any other.
void LS_VisitorInit_Req();

void AS_AreaList_Req();
void AS_ServerSelect_Req(int serverId);
void AS_RoleInfo_Req();
/// On the sign-in screen its answer opens the notice window, if there are any.
void AS_NoticeList_Req(int serverId);
/// Opens the notice window, and asks for the latest.
void showNotices();
/// In the game only. Its answer opens the translation window, which shows the original beside it.
void AS_CommonTranslate_Req(const std::string& text, const std::string& language, E_TRAN_TYPE asker,
                            const std::string& original);

/// Tells the handler what these servers' answers mean.
void plugLoginServerAnswers(qyHttpMsgHandler& into);
