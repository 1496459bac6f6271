/*
 * Draws a figure's head, bust and shoulder plates as layered vector shapes, taking headgear, beard
 * and main colours from a Figure. paintHead and paintBust move and scale the painter so that the
 * face's centre is the origin and the head's radius is 1, then let HeadPainter draw in those
 * units, with y growing downwards. Depth comes from the order of painting alone: what is drawn
 * later covers what came before. Long hair therefore has to be painted before the body and the
 * head after it. paintBust keeps that order itself, while a caller that draws its own body gets it
 * from paintLongHair, then the body, then paintHead.
 */
#include "art/Figure.h"

#include <algorithm>

#include "art/FigureParts.h"

namespace art {

namespace {

using namespace palette;
using enum Figure::Headgear;
using enum Figure::Beard;
using enum Figure::Weapon;

/// Draws a head in units of its radius, the face's centre at the origin.
class HeadPainter {
public:
    // Keeps references to both arguments, so the painter and the figure must outlive this object.
    // The functions below use it only as a local or a temporary.
    HeadPainter(Painter& painter, const Figure& figure) : p_(painter), f_(figure) {}

    // Works from back to front: the face hides the ear's inner side, a beard can cover the mouth,
    // and headgear goes on last, over the hair. Reordering these calls changes what hides what.
    void paint() {
        // Long hair is skipped because it must already lie behind the body; painted here, it would
        // fall over the shoulders. Helmet and Scholar still get the short back hair, although
        // hairAbove leaves them out.
        if (!hasLongHair() && f_.headgear != Bald) hairBehind();
        ear();
        face();
        features();
        beard();
        hairAbove();
        headgear();
    }

    // These two styles must be matched by a paintLongHair or hairBehind call before the body, as
    // paint() will not draw their back hair.
    bool hasLongHair() const { return f_.headgear == Pins || f_.headgear == Flower; }
    /// Long hair falls over the back, so it comes before the body.
    void hairBehind() {
        if (hasLongHair()) {
            p_.from(-0.75, -0.4)
                .curve(-0.9, -1.3, 1.15, -1.35, 1.08, 0)
                .curve(1.2, 0.8, 1.35, 1.4, 1.15, 2.0);
            p_.curve(0.6, 2.2, 0.2, 2.1, -0.2, 1.9).curve(-0.7, 1.5, -0.6, 0.6, -0.75, -0.4).close();
        } else {
            // The centre sits right of the face's, so the hair reaches x = 0.12 + 0.98 = 1.10
            // while the face ends near 0.74. That leaves a rim of hair at the back of a head that
            // looks to the left.
            p_.ellipse(0.12, -0.12, 0.98, 0.96);
        }
        contour(hairShine());
    }

private:
    // Default outline width as a share of the head's radius. Small details pass a thinner pen so
    // that the line does not swallow them.
    static constexpr double kPen = 0.065;

    // Closes off a shape begun by the caller: fillKeep leaves the path in place so that stroke can
    // trace the same edge. The fill comes first, or it would cover the inner half of the line.
    void contour(const Paint& fill, double pen = kPen) { p_.fillKeep(fill).stroke(kFigureLine, pen); }
    Paint hairShine() const { return Paint::down(-1.2, 0.6, f_.hair.lighter(0.22), f_.hair); }

    void ear() {
        // Spans x from 0.57 to 0.87. The face, painted next, reaches about 0.74 and covers the
        // inner part, so the ear seems to grow from behind the cheek.
        p_.ellipse(0.72, 0.16, 0.15, 0.22);
        contour(f_.skin.darker(0.06));
    }

    void face() {
        p_.from(-0.86, -0.25)
            .curve(-0.92, 0.35, -0.72, 0.92, -0.2, 0.94)
            .curve(0.35, 0.94, 0.72, 0.55, 0.74, 0);
        p_.curve(0.74, -0.65, 0.3, -0.95, -0.12, -0.95)
            .curve(-0.55, -0.95, -0.84, -0.7, -0.86, -0.25)
            .close();
        // The light centre lies left of the middle and the rim darkens towards the back, which
        // rounds the face on the side it turns to.
        contour(Paint::radial(-0.25, -0.05, 1.25,
                              {{0, f_.skin.lighter(0.12)}, {0.7, f_.skin}, {1, f_.skin.darker(0.14)}}));
    }

    // Takes the eye's centre and its half width; the height depends on the figure alone.
    // Everything sideways is a multiple of width, so the narrower far eye keeps the same
    // proportions.
    void eye(double x, double width) {
        const double height = f_.isFemale ? 0.235 : 0.2;
        p_.ellipse(x, 0.13, width, height).fill(Ink(0x2A1C1C));
        // The coloured part sits low in the dark ellipse but stays inside it. With a half height
        // of 0.2 it ends at 0.2 + 0.1 = 0.3, above the eye's lower edge at 0.33.
        p_.ellipse(x + width * 0.1, 0.2, width * 0.62, height * 0.5)
            .fill(f_.accent.mixed(Ink(0x5A3A2A), 0.55));
        p_.circle(x - width * 0.3, 0.04, width * 0.36).fill(Ink(1, 1, 1, 0.95));
        p_.from(x - width * 1.25, 0.02)
            .curve(x - width * 0.6, -0.14, x + width * 0.7, -0.14, x + width * 1.35, 0.04);
        p_.stroke(kFigureLine, f_.isFemale ? 0.085 : 0.07);
    }

    void features() {
        // The head is turned to the left, so the eye on that side is farther away and drawn
        // narrower than the near one.
        eye(-0.55, 0.125);
        eye(0.13, 0.145);
        const Ink brow = f_.hair.mixed(kFigureLine, 0.4);
        if (f_.isFemale) {
            p_.from(-0.72, -0.2).curve(-0.62, -0.28, -0.5, -0.28, -0.4, -0.22).stroke(brow, 0.045);
            p_.from(0, -0.24).curve(0.1, -0.31, 0.24, -0.3, 0.36, -0.2).stroke(brow, 0.045);
            for (const double x : {-0.62, 0.32}) p_.ellipse(x, 0.42, 0.16, 0.09).fill(Ink(0xF0705A, 0.32));
            p_.from(-0.3, 0.6).curve(-0.25, 0.67, -0.16, 0.67, -0.1, 0.6).stroke(Ink(0xC23B3B), 0.075);
        } else {
            // Both strokes sink towards the nose, from -0.2 to -0.13 and from -0.24 to -0.12,
            // which gives a stern look in place of the arched brows above.
            p_.from(-0.76, -0.2).line(-0.4, -0.13).stroke(brow, 0.095);
            p_.from(-0.04, -0.12).line(0.4, -0.24).stroke(brow, 0.095);
            p_.from(-0.32, 0.6).curve(-0.24, 0.64, -0.12, 0.63, -0.04, 0.58).stroke(Ink(0x8A4436), 0.06);
        }
        p_.from(-0.33, 0.34).curve(-0.37, 0.4, -0.33, 0.43, -0.28, 0.42).stroke(f_.skin.darker(0.35), 0.045);
    }

    void beard() {
        const Paint hair = Paint::down(0.4, 1.6, f_.hair.lighter(0.12), f_.hair);
        // Goatee and Long include the moustache and add their own chin hair below. Full has a
        // shape of its own, and a value matching none of these tests paints nothing.
        if (f_.beard == Moustache || f_.beard == Goatee || f_.beard == Long) {
            p_.from(-0.2, 0.5)
                .curve(-0.42, 0.46, -0.56, 0.56, -0.64, 0.74)
                .curve(-0.46, 0.64, -0.34, 0.6, -0.2, 0.56);
            p_.curve(-0.02, 0.6, 0.1, 0.64, 0.26, 0.74)
                .curve(0.18, 0.54, 0.02, 0.46, -0.2, 0.5)
                .close()
                .fill(hair);
        }
        if (f_.beard == Goatee) {
            p_.from(-0.34, 0.8)
                .curve(-0.3, 1.0, -0.26, 1.1, -0.18, 1.28)
                .curve(-0.06, 1.1, 0.0, 0.98, 0.02, 0.8)
                .close()
                .fill(hair);
        }
        if (f_.beard == Long) {
            p_.from(-0.62, 0.62)
                .curve(-0.6, 1.2, -0.5, 1.7, -0.24, 2.15)
                .curve(0.05, 1.7, 0.3, 1.2, 0.46, 0.56);
            // The upper edge sags to about y = 0.79 in the middle, which leaves the mouth at 0.6
            // free.
            p_.curve(0.2, 0.86, -0.3, 0.86, -0.62, 0.62).close();
            contour(hair, 0.045);
        }
        if (f_.beard == Full) {
            p_.from(-0.84, 0.2)
                .line(-0.96, 0.5)
                .line(-0.8, 0.62)
                .line(-0.78, 0.92)
                .line(-0.5, 0.96)
                .line(-0.34, 1.22)
                .line(-0.1, 1.04);
            p_.line(0.18, 1.16)
                .line(0.3, 0.9)
                .line(0.58, 0.84)
                .line(0.62, 0.56)
                .line(0.8, 0.4)
                .line(0.72, 0.1);
            // This edge runs back under the nose at about y = 0.4, so unlike the other beards this
            // one buries the mouth that features() drew.
            p_.curve(0.5, 0.5, 0.3, 0.48, 0.02, 0.44)
                .curve(-0.2, 0.4, -0.3, 0.4, -0.46, 0.46)
                .curve(-0.6, 0.5, -0.76, 0.46, -0.84, 0.2)
                .close();
            contour(hair, 0.045);
            // Puts a mouth back on top of the beard, so it has to follow the fill.
            p_.ellipse(-0.2, 0.64, 0.17, 0.07).fill(Ink(0x8A3B32));
        }
    }

    void hairAbove() {
        // The helmet and the scholar's hat bring their own edge over the forehead, so a fringe
        // would show beneath it. The other headgear is drawn on top of this hair and relies on it.
        if (f_.headgear == Helmet || f_.headgear == Scholar || f_.headgear == Bald) return;
        p_.from(-0.9, -0.12)
            .curve(-1.02, -0.95, -0.35, -1.22, 0.1, -1.16)
            .curve(0.75, -1.1, 1.08, -0.6, 0.98, 0.16);
        p_.curve(0.9, 0.3, 0.8, 0.2, 0.76, 0)
            .curve(0.72, -0.3, 0.6, -0.45, 0.42, -0.55)
            .curve(0.1, -0.42, -0.05, -0.5, -0.16, -0.62);
        p_.curve(-0.36, -0.42, -0.62, -0.4, -0.74, -0.4).curve(-0.82, -0.3, -0.86, -0.2, -0.9, -0.12).close();
        contour(hairShine());
        p_.from(-0.5, -0.82)
            .curve(-0.2, -1.02, 0.2, -1.0, 0.5, -0.82)
            .stroke(f_.hair.lighter(0.45).faded(0.6), 0.07);
    }

    void headgear() {
        switch (f_.headgear) {
            case Topknot:
                return topknot(true);
            case Headband:
                return headband();
            case Helmet:
                return helmet();
            case Scholar:
                return scholarHat();
            case Crown:
                return crown();
            case Feathers:
                return feathers();
            case Buns:
                return buns();
            case Pins:
                return pins();
            case Flower:
                return flower();
            case Turban:
                return turban();
            case IronCap:
                return ironCap();
            case StrawHat:
                return strawHat();
            case Bald:
                return;
        }
    }

    // Shared by several kinds of headgear. Headband, crown and feathers pass false, as they put
    // their own ornament where the ribbon would hang.
    void topknot(bool hasRibbon) {
        p_.ellipse(0.18, -1.36, 0.33, 0.3);
        contour(hairShine());
        // Starts at -0.06 and is 0.48 wide, so its middle is 0.18, the same as the knot's. Move
        // the two together.
        p_.box(-0.06, -1.24, 0.48, 0.17, 0.06);
        contour(f_.trim);
        // Two strokes on one path make an outlined rod: the dark 0.13 shows 0.035 on either side
        // of the coloured 0.06. The wide stroke must come first and keep the path. The same
        // pairing is used for pins, spikes and lapels.
        p_.from(-0.34, -1.2).line(0.74, -1.34).strokeKeep(kFigureLine, 0.13).stroke(f_.trim, 0.06);
        if (!hasRibbon) return;
        p_.from(0.36, -1.2)
            .curve(0.8, -1.25, 0.95, -0.9, 1.25, -0.95)
            .curve(1.1, -0.75, 0.8, -0.8, 0.4, -1.08)
            .close();
        contour(f_.accent, 0.045);
    }

    void headband() {
        topknot(false);
        p_.from(-0.93, -0.42)
            .curve(-0.5, -0.68, 0.4, -0.75, 0.97, -0.36)
            .line(0.99, -0.14)
            .curve(0.4, -0.5, -0.5, -0.46, -0.92, -0.2)
            .close();
        contour(f_.accent, 0.05);
        p_.circle(-0.3, -0.48, 0.1);
        contour(f_.trim, 0.045);
    }

    void helmetBowl() {
        p_.from(-0.95, -0.28)
            .curve(-1.0, -1.15, -0.4, -1.35, 0.1, -1.34)
            .curve(0.8, -1.3, 1.12, -0.75, 1.02, 0.1);
        // The back of the bowl runs down past the ear to y = 0.62 and beyond, then returns in
        // front of it, so the helmet guards the neck while the face stays open.
        p_.line(1.06, 0.62)
            .curve(0.9, 0.74, 0.76, 0.66, 0.68, 0.5)
            .line(0.7, -0.2)
            .curve(0.3, -0.5, -0.5, -0.5, -0.95, -0.28)
            .close();
        contour(Paint::linear(
            -0.9, -1, 0.9, 0.3,
            {{0, f_.armor.lighter(0.55)}, {0.4, f_.armor.lighter(0.2)}, {1, f_.armor.darker(0.25)}}));
        p_.from(-0.98, -0.24)
            .curve(-0.5, -0.62, 0.35, -0.62, 0.86, -0.26)
            .line(0.82, -0.08)
            .curve(0.3, -0.42, -0.5, -0.42, -0.96, -0.06)
            .close();
        contour(f_.trim, 0.05);
        p_.polygon({{-0.36f, -0.86f}, {-0.2f, -0.34f}, {-0.5f, -0.36f}});
        contour(f_.trim, 0.045);
    }

    void helmet() {
        // The plume comes before the bowl, whose top covers the plume's root. The small socket
        // drawn after both hides the joint.
        p_.from(0.1, -1.3)
            .curve(0.2, -1.95, 1.0, -2.0, 1.5, -1.3)
            .curve(1.1, -1.5, 0.7, -1.35, 0.5, -1.05)
            .close();
        contour(
            Paint::linear(0.1, -1.8, 1.4, -1.2, {{0, f_.accent.lighter(0.25)}, {1, f_.accent.darker(0.25)}}),
            0.05);
        helmetBowl();
        p_.box(0.0, -1.5, 0.2, 0.24, 0.06);
        contour(f_.trim, 0.045);
    }

    void feathers() {
        // Two long pheasant feathers, swinging back.
        for (const double lift : {0.0, 0.35}) {
            // The second feather rises higher: with lift 0.35 its tip is at -1.75 - 0.56 = -2.31
            // rather than -1.75. The roots are shared and disappear under the topknot and coronet
            // painted afterwards.
            p_.from(0.1, -1.15).curve(0.1, -2.4 - lift, 1.2, -2.75 - lift, 2.05, -1.75 - lift * 1.6);
            p_.strokeKeep(kFigureLine, 0.2).strokeKeep(f_.accent, 0.12).stroke(f_.trim.faded(0.6), 0.035);
        }
        topknot(false);
        p_.from(-0.8, -0.62)
            .line(-0.66, -1.12)
            .line(-0.36, -0.82)
            .line(-0.14, -1.32)
            .line(0.1, -0.84)
            .line(0.42, -1.12)
            .line(0.52, -0.66)
            .curve(0.1, -0.82, -0.4, -0.8, -0.8, -0.62)
            .close();
        contour(Paint::down(-1.3, -0.6, f_.trim.lighter(0.4), f_.trim), 0.05);
        p_.circle(-0.14, -0.92, 0.09).fill(f_.accent);
    }

    void scholarHat() {
        p_.from(-0.93, -0.32)
            .curve(-1.0, -0.9, -0.8, -1.55, 0.05, -1.6)
            .curve(0.85, -1.6, 1.1, -0.9, 1.02, -0.1);
        p_.curve(0.5, -0.55, -0.4, -0.62, -0.93, -0.32).close();
        const Ink cloth = f_.armor.mixed(kInk, 0.25);
        contour(Paint::linear(-0.8, -1.4, 0.8, -0.4, {{0, cloth.lighter(0.22)}, {1, cloth}}));
        // The seams draw together towards the top, since the end is x * 0.6 + 0.05: -0.45, 0 and
        // 0.45 finish at -0.22, 0.05 and 0.32.
        for (const double x : {-0.45, 0.0, 0.45})
            p_.from(x, -0.62)
                .curve(x - 0.05, -1.0, x + 0.02, -1.3, x * 0.6 + 0.05, -1.56)
                .stroke(cloth.darker(0.35), 0.04);
        p_.from(-0.95, -0.3)
            .curve(-0.5, -0.66, 0.5, -0.62, 1.03, -0.1)
            .line(1.01, 0.1)
            .curve(0.5, -0.4, -0.5, -0.44, -0.93, -0.1)
            .close();
        contour(f_.trim, 0.05);
        p_.box(-0.44, -0.62, 0.24, 0.26, 0.05);
        contour(kJade.lighter(0.3), 0.045);
    }

    void crown() {
        topknot(false);
        p_.from(-0.62, -0.84)
            .line(-0.7, -1.42)
            .line(-0.34, -1.18)
            .line(0.02, -1.6)
            .line(0.4, -1.2)
            .line(0.84, -1.42)
            .line(0.74, -0.8)
            .curve(0.3, -1.0, -0.2, -1.02, -0.62, -0.84)
            .close();
        // The metal is fixed and ignores the figure's trim; only the jewels take its accent
        // colour.
        contour(Paint::down(-1.6, -0.8, kGold.lighter(0.4), kBronze));
        // Naming std::pair in the first entry fixes the list's element type, which lets the others
        // be plain braces. Without it the loop would not compile.
        for (const auto& [x, y] : {std::pair{-0.34, -1.02}, {0.04, -1.12}, {0.44, -1.02}})
            p_.circle(x, y, 0.085).fill(f_.accent);
    }

    void turban() {
        const Paint cloth = Paint::down(-1.4, 0, f_.accent.lighter(0.3), f_.accent.darker(0.12));
        for (const double droop : {0.0, 0.42}) {  // the ends of its knot
            // Both ends leave the knot at the same place. The second hangs shorter and lower, with
            // its tip at x = 1.75 - 0.42 = 1.33 and y = -0.1 + 0.672 = 0.572. The wrap is painted
            // later and covers their roots.
            p_.from(0.85, -0.45)
                .curve(1.3, -0.7 + droop, 1.6, -0.4 + droop, 1.75 - droop, -0.1 + droop * 1.6);
            p_.curve(1.35, -0.1 + droop, 1.1, -0.1, 0.85, -0.25).close();
            contour(cloth, 0.05);
        }
        p_.from(-0.97, -0.24)
            .curve(-1.15, -1.1, -0.4, -1.4, 0.15, -1.36)
            .curve(0.9, -1.3, 1.16, -0.7, 1.02, -0.05);
        p_.curve(0.4, -0.48, -0.5, -0.5, -0.97, -0.24).close();
        contour(cloth);
        for (const double y : {-0.55, -0.85})
            p_.from(-0.92, y)
                .curve(-0.4, y - 0.3, 0.4, y - 0.22, 0.98, y + 0.22)
                .stroke(f_.accent.darker(0.4), 0.045);
    }

    void ironCap() {
        // The neck guard goes first, so that the dome and the brim cover its upper edge.
        p_.from(0.6, -0.4).line(1.08, -0.4).line(1.2, 0.55).curve(1.0, 0.68, 0.8, 0.66, 0.66, 0.52).close();
        contour(f_.accent.darker(0.15), 0.05);
        p_.from(0.08, -1.25)
            .line(0.08, -1.62)
            .strokeKeep(kFigureLine, 0.16)
            .stroke(f_.armor.lighter(0.5), 0.07);
        p_.ellipse(0.08, -1.36, 0.24, 0.13);
        contour(f_.accent, 0.045);
        // The dome peaks near y = -1.26, just above the foot of the spike at -1.25, so the spike
        // seems to stand on it. A change in the dome's height has to move the spike and its tuft
        // as well.
        p_.from(-0.92, -0.4).curve(-0.9, -1.55, 1.05, -1.55, 1.05, -0.4).close();
        contour(
            Paint::linear(-0.8, -1.1, 0.9, -0.4, {{0, f_.armor.lighter(0.5)}, {1, f_.armor.darker(0.3)}}));
        // Covers y from -0.52 to -0.30 and so hides the dome's flat lower edge at -0.4.
        p_.box(-1.08, -0.52, 2.26, 0.22, 0.1);
        contour(f_.armor.lighter(0.15), 0.05);
    }

    void strawHat() {
        const Ink straw(0xD2AE62);
        p_.from(-1.45, -0.36)
            .line(0.05, -1.55)
            .line(1.55, -0.3)
            .curve(0.6, -0.48, -0.6, -0.52, -1.45, -0.36)
            .close();
        contour(Paint::linear(-1, -1, 1.2, -0.4, {{0, straw.lighter(0.35)}, {1, straw.darker(0.25)}}));
        for (const double x : {-0.85, -0.3, 0.35, 0.95})
            p_.from(0.05, -1.5).line(x, -0.47).stroke(straw.darker(0.45), 0.035);
    }

    void buns() {
        // The two buns are centred on x = 0.08, not 0, to follow the turn of the head.
        for (const double x : {-0.62, 0.78}) {
            p_.circle(x, -1.08, 0.38);
            contour(hairShine());
            p_.from(x - 0.2, -1.14)
                .curve(x - 0.1, -1.3, x + 0.1, -1.3, x + 0.2, -1.16)
                .stroke(f_.hair.lighter(0.45).faded(0.6), 0.06);
            p_.ellipse(x * 0.94, -0.8, 0.2, 0.08);
            contour(f_.accent, 0.045);
        }
    }

    void pins() {
        p_.ellipse(0.25, -1.3, 0.42, 0.3);
        contour(hairShine());
        p_.from(-0.5, -1.2).line(1.0, -1.42).strokeKeep(kFigureLine, 0.12).stroke(kGold, 0.055);
        // Beads hanging from the pin's front end, which is why they share its x of -0.5. The star
        // then covers that end.
        for (const double y : {-1.12, -0.94, -0.76}) p_.circle(-0.5, y, 0.065).fill(f_.accent.lighter(0.2));
        p_.star(-0.5, -1.24, 0.17, 0.09, 5);
        contour(kGold, 0.04);
    }

    void flower() {
        for (int petal = 0; petal < 5; ++petal) {
            // Saved and restored for each petal, so that the turns do not add up. Moving before
            // turning makes the petals spin about the flower's centre, and five steps of 72
            // degrees close the circle.
            p_.save();
            p_.move(0.56, -0.86);
            p_.turn(petal * 72);
            // Reaches from y = -0.4 to 0, so its foot touches the centre of the flower, and the
            // gradient below runs over just that span from pale tip to full colour.
            p_.ellipse(0, -0.2, 0.15, 0.2);
            contour(Paint::down(-0.4, 0, f_.accent.lighter(0.55), f_.accent), 0.04);
            p_.restore();
        }
        p_.circle(0.56, -0.86, 0.1).fill(kGold);
    }

    Painter& p_;
    const Figure& f_;
};

}  // namespace

/// Layered plates over a shoulder, hanging to the side.
void paintPauldron(Painter& p, const Figure& f, double x, double y, double side, double size) {
    p.save();
    p.move(x, y);
    // A side of -1 mirrors the plates for the left shoulder and 1 leaves them as they are. Its
    // magnitude also stretches the width, so other values distort the shape.
    p.scale(size * side, size);
    // Counts down so that the lowest and widest plate is laid first and the upper ones overlap it
    // like shingles.
    for (int plate = 2; plate >= 0; --plate) {
        // From plate 2 to plate 0, low goes from 1.05 to 0.45 and wide from 0.98 to 0.78.
        const double low = 0.45 + 0.3 * plate, wide = 0.78 + 0.1 * plate;
        p.from(-0.3, -0.12).curve(0.2, -0.42, wide, -0.25, wide + 0.08, low);
        p.curve(wide * 0.6, low + 0.2, 0.1, low + 0.16, -0.3, low - 0.05).close();
        p.fillKeep(Paint::down(-0.3, low + 0.2, f.armor.lighter(0.38), f.armor.darker(0.18)))
            .stroke(kFigureLine, 0.07);
        p.from(wide, low - 0.02)
            .curve(wide * 0.6, low + 0.1, 0.1, low + 0.06, -0.26, low - 0.12)
            .stroke(f.trim, 0.07);
    }
    p.restore();
}

// Sets no position or scale of its own, unlike paintHead: the painter must already have the head's
// centre as origin and its radius as unit. Figures without long hair are left alone, so it can be
// called for any of them.
void paintLongHair(Painter& painter, const Figure& figure) {
    HeadPainter head(painter, figure);
    if (head.hasLongHair()) head.hairBehind();
}

// Leaves out hair that falls down the back. For such figures call paintLongHair before the body,
// or the head will have only its fringe and ornaments.
void paintHead(Painter& painter, const Figure& figure, double x, double y, double radius) {
    painter.save();
    painter.move(x, y);
    painter.scale(radius, radius);
    HeadPainter(painter, figure).paint();
    painter.restore();
}

void paintBust(Painter& p, const Figure& f, double x, double y, double radius) {
    p.save();
    p.move(x, y);
    p.scale(radius, radius);
    HeadPainter head(p, f);
    if (head.hasLongHair()) head.hairBehind();
    // The cape behind the shoulders, then the chest with its lapels.
    p.from(-1.7, 2.6).curve(-1.6, 1.2, -0.9, 0.75, 0, 0.7).curve(1.0, 0.75, 1.75, 1.2, 1.95, 2.6).close();
    p.fillKeep(Paint::down(0.7, 2.6, f.accent.darker(0.1), f.accent.darker(0.45))).stroke(kFigureLine, 0.065);
    p.from(-1.25, 2.6)
        .curve(-1.25, 1.5, -0.75, 1.0, -0.1, 0.95)
        .curve(0.75, 0.95, 1.35, 1.45, 1.4, 2.6)
        .close();
    p.fillKeep(Paint::down(0.9, 2.6, f.cloth.lighter(0.18), f.cloth.darker(0.25))).stroke(kFigureLine, 0.065);
    // The bare throat is a wedge that the two lapels then frame, so it has to come between the
    // chest and them.
    p.from(-0.42, 0.86).line(-0.2, 1.5).line(0.28, 0.84).close();
    p.fillKeep(f.skin.darker(0.12)).stroke(kFigureLine, 0.05);
    p.from(0.42, 0.86).line(-0.2, 2.0).strokeKeep(kFigureLine, 0.26).stroke(f.trim, 0.16);
    // Painted second, so this lapel crosses over the other one and carries on to the lower edge.
    p.from(-0.55, 0.9).line(0.05, 2.0).line(0.05, 2.6).strokeKeep(kFigureLine, 0.26).stroke(f.trim, 0.16);
    // A robe goes without armour. The plates otherwise lie over the cape and chest but under the
    // head, so hair and beard can fall across them.
    if (!f.wearsRobe) {
        paintPauldron(p, f, -0.95, 1.3, -1, 0.95);
        paintPauldron(p, f, 1.1, 1.3, 1, 0.95);
    }
    // Comes last because the chin reaches 0.94 and a long beard 2.15, well below the collar at
    // about 0.9.
    head.paint();
    p.restore();
}

}  // namespace art
