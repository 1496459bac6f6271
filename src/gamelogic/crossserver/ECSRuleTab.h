#pragma once

/// showCSRuleWnd(ECSRuleTab::Ladder)
enum class ECSRuleTab { Base = 1, Ladder };
