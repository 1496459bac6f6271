#pragma once
#include <string_view>

class Traveller;

/// From the city or the legion's town into a building there, as `ui/layout/legion/scene.xml` names it.
void visitLegion(Traveller& player, std::string_view building);
