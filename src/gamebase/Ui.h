#pragma once
#include "engine/Arrangement.h"
#include "engine/Button.h"
#include "engine/CellList.h"
#include "engine/ColorLayer.h"
#include "engine/DigitLabel.h"
#include "engine/EditBox.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Node.h"
#include "engine/Progress.h"
#include "engine/ScrollView.h"
#include "engine/Skeleton.h"
#include "engine/Sprite.h"
#include "engine/Styles.h"
#include "engine/TickBox.h"

// The engine's names that every screen uses.
using engine::addNew;
using engine::arrange;
using engine::Button;
using engine::ButtonState;
using engine::CellList;
using engine::Color;
using engine::ColorLayer;
using engine::Control;
using engine::ControlEvent;
using engine::DigitLabel;
using engine::Direction;
using engine::EditBox;
using engine::Label;
using engine::make;
using engine::Node;
using engine::NodePtr;
using engine::Progress;
using engine::Rect;
using engine::ScrollView;
using engine::showAlone;
using engine::Size;
using engine::Skeleton;
using engine::Sprite;
using engine::styleColor;
using engine::TextStyle;
using engine::textStyle;
using engine::TickBox;
using engine::Vec2;

/// Above all siblings but the black bars at the edges of the screen.
inline constexpr int ZORDER_TOP = 1'000'000;
