#pragma once

/// showLegionWarRuleWnd(EWarRuleTab::Fight)
enum class EWarRuleTab { Process = 1, Apply, Fight, Attack };
