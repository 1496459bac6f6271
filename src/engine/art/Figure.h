#pragma once
#include <string_view>

#include "engine/art/Painter.h"

namespace engine {

/// How a person of the stand-in art looks. Portrait and battle figure of one hero are drawn from the same.
struct Figure {
    enum class Headgear { Topknot, Helmet, Scholar, Crown, Headband, Feathers, Buns, Pins, Flower };
    enum class Beard { None, Moustache, Goatee, Full, Long };
    enum class Weapon { Spear, Glaive, Halberd, Sword, Twin, Bow, Fan, Staff, Hammer };

    bool isFemale = false;
    Headgear headgear = Headgear::Topknot;
    Beard beard = Beard::None;
    Weapon weapon = Weapon::Spear;
    bool hasCape = true;
    Ink skin, hair, cloth, armor, trim, accent;
};

/// The same name always gives the same person; famous ones look as one knows them.
Figure figureOf(std::string_view name, bool isFemale, const Ink* cloth = nullptr);

/// Turned a little to the left, centred on the face; `radius` is half the head's width.
void paintHead(Painter& painter, const Figure& figure, double x, double y, double radius);
/// Head and shoulders, the chin above `y`.
void paintBust(Painter& painter, const Figure& figure, double x, double y, double radius);
/// One limb or thing of the jointed figure ("torso", "arm", "weapon"), filling the painter.
void paintLimb(Painter& painter, const Figure& figure, std::string_view limb);
Size limbSize(std::string_view limb);

}  // namespace engine
