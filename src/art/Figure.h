#pragma once
#include <string_view>

#include "art/Painter.h"
#include "art/StandInName.h"

namespace art {

/// How a person of the stand-in art looks. Portrait and battle figure of one hero are drawn from the same.
struct Figure {
    enum class Headgear {
        Topknot,
        Helmet,
        Scholar,
        Crown,
        Headband,
        Feathers,
        Buns,
        Pins,
        Flower,
        Turban,
        IronCap,
        StrawHat,
        Bald
    };
    enum class Beard { None, Moustache, Goatee, Full, Long };
    enum class Weapon {
        Spear,
        Glaive,
        Halberd,
        Sword,
        Twin,
        Saber,
        Hammer,
        Bow,
        Crossbow,
        Fan,
        Staff,
        Gourd,
        Drum
    };

    bool isFemale = false;
    Headgear headgear = Headgear::Topknot;
    Beard beard = Beard::None;
    Weapon weapon = Weapon::Spear;
    bool hasCape = true;
    bool hasShield = false;
    bool wearsRobe = false;  ///< in place of armour
    Ink skin, hair, cloth, armor, trim, accent;

    /// How it strikes, as ui/skeleton/standins.csv says it: "blade", "lance", "bow" or "magic".
    std::string_view stance() const;
};

enum class Fights { Close, Afar, ByMagic };
/// Chooses the dress and weapon of somebody who isn't famous, before the first picture.
void tellHowFights(const std::string& name, Fights how);

/// The same name always gives the same person; famous ones look as one knows them.
Figure figureOf(const StandInName& person);

/// Turned a little to the left, centred on the face; `radius` is half the head's width.
void paintHead(Painter& painter, const Figure& figure, double x, double y, double radius);
/// Head and shoulders, the chin above `y`.
void paintBust(Painter& painter, const Figure& figure, double x, double y, double radius);
/// One limb or thing of the jointed figure ("torso", "arm", "weapon"), filling the painter.
void paintLimb(Painter& painter, const Figure& figure, std::string_view limb);
Size limbSize(std::string_view limb);

}  // namespace art
