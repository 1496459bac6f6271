/*
 * Checks the common soldiers and the engines by tables alone, one cast to a row. Most of their
 * skills are plain blows, so the rows mainly fix who is hit, at what ratio and on which frame. The
 * rest cover draws of chance, healing and what happens at hp=0.
 */
#include "tests/battle/BattleFixture.h"

TEST(Muniuliuma, Casts) {
    expectCasts("Muniuliuma", {
        {"0", "@10 >1x0.5 >4x0.5"},
        {"1 hp=10", "@30 a1hp+60000"},
    });
}

TEST(Nubing, Casts) {
    expectCasts("Nubing", {
        {"0", "@17 ~1 >1x1"},
        {"1", "@27 ~4 >4x2"},
    });
}

TEST(Nupao, Casts) {
    // The draw in slot 1 decides between two shapes: if lucky, three shots at enemies that the row
    // leaves open, if unlucky, one each at 1 and 4.
    expectCasts("Nupao", {
        {"0", "@13 ~1 >1x1"},
        {"1", "?500 @27 ~1 ~2 ~3 >*x1 >*x1 >*x1"},
        {"1 unlucky", "?500 @27 ~1 ~4 >1x1 >4x1"},
    });
}

TEST(Piliche, Casts) {
    expectCasts("Piliche", {
        {"0", "@19 >1x0.5 >4x0.5"},
        {"1", "@27 >1x0.7 >2x0.7 >3x0.7 >4x0.7 >9x0.7"},
        {"2 hp=0", "@20 >1x0.3 >2x0.3 >3x0.3 >4x0.3 >9x0.3"},
    });
}

TEST(Qianqibing, Casts) {
    expectCasts("Qianqibing", {
        {"0", "@12 >1x0.5 >4x0.5"},
        {"1", "@29 >1x1 >4x1"},
    });
}

TEST(Shenliubei, Casts) {
    expectCasts("Shenliubei", {
        {"0", "@12 >1x0.3"},
        {"1", "@42 >1x3 >2x3 >3x3 >4x3 >9x3"},
    });
}

TEST(Shuangdaobing, Casts) {
    // The total ratio is shared out, so both skills come to 1 for a single blow: 2/2 twice and 3/3
    // three times.
    expectCasts("Shuangdaobing", {
        {"0", "@7 >1x2/2 @12 >1x2/2"},
        {"1", "@28 >1x3/3 @32 >1x3/3 @45 >1x3/3"},
    });
}

TEST(Tengjiabing, Casts) {
    expectCasts("Tengjiabing", {
        {"0 alone", "@8 >1x1 1+CHAOFENG*"},
        {"1", "@60 a1+SHIELD_PHYSICMAGIC(20010):* a2+SHIELD_PHYSICMAGIC(20010):* a3+SHIELD_PHYSICMAGIC(20010):*"},
    });
}

TEST(Touqiangbing, Casts) {
    expectCasts("Touqiangbing", {
        {"0", "@8 ~1 >1x1"},
        {"1", "@27 ~1 ... @35 ~* ... @44 ~* ... @50 ~* ... >*x4/4"},
    });
}

TEST(Toushiche, Casts) {
    // Each target gets a draw of its own right after it is hit. The unlucky row therefore shows
    // five draws and no HUNMI.
    expectCasts("Toushiche", {
        {"0", "@14 ~1 >1x1"},
        {"1 alone", "@28 ~ >1x1 ?300 1+HUNMI*"},
        {"1 unlucky", "~ >1x1 ?300 >2x1 ?300 >3x1 ?300 >4x1 ?300 >9x1 ?300"},
    });
}

TEST(Wudangfeijun, Casts) {
    // Slot 3 repeats the shot of slot 0 at ratio 1, but only after a lucky draw; otherwise nothing
    // is shot.
    expectCasts("Wudangfeijun", {
        {"0", "@17 ~4 >4x1"},
        {"1", "@38 >1x1 >2x1 >3x1 >4x1 >9x1"},
        {"3", "?200 @17 ~1 >1x1"},
        {"3 unlucky", "?200"},
    });
}

TEST(Wuji, Casts) {
    // Slot 2 acts at hp=0 and heals him, so this row is about his fall and not about a turn of his
    // own.
    expectCasts("Wuji", {
        {"0", "@15 ~1 >1x1"},
        {"1", "@25 ~2 >2x2 ?500 2+HUNMI*"},
        {"2 hp=0", "@20 a1hp+50000"},
    });
}

TEST(Wushi, Casts) {
    expectCasts("Wushi", {
        {"0", "@12 ~1 >1x1"},
        {"1", "@51 >3x2"},
    });
}
