/*
 * Lays out a large map with a portrait for each atlas record and a caption for each relation
 * record, and lets the player activate those that are ready. The pieces are built once; afterwards
 * refresh only updates what can change, namely grey heads, visible captions, notify marks and
 * counts. Both kinds of piece ask the hero soul hall handler for their state and keep none
 * themselves. Activation goes to the server, whose answer triggers the next refresh.
 */
#include "base/text/qyLanguage.h"
#include "engine/MapView.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/HeroAtlas.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { ActiveEntries = 14083, ActiveRelations = 14084 };

// Where the map is centred on showing, and also where a piece without a usable position is put.
constexpr Vec2 kMiddle{2500, 1500};
// A step is added to the zoom, not multiplied: one tap on plus takes the widest view from 0.34 to
// 0.64.
constexpr float kWidestZoom = 0.34F, kZoomStep = 0.3F;

const qyHeroSoulHallHandler& atlas() { return *g_Self->kHeroSoulHallHandler; }

// Needs x and y; a shorter list from the table falls back to the middle instead of reading past
// its end.
Vec2 placeOf(const std::vector<double>& position) {
    if (position.size() < 2) return kMiddle;
    return {static_cast<float>(position[0]), static_cast<float>(position[1])};
}

/// A hero's portrait: grey until its entry is active, a blank frame while the hero isn't in the game.
class qyHeroAtlasMapHero : public Parts {
public:
    // Sets what stays the same for the life of the window; what depends on the player's progress
    // is left to refresh.
    qyHeroAtlasMapHero(NodePtr node, const qyHeroAtlasRecord& entry)
        : Parts(std::move(node), "atlas portrait"), record(entry) {
        const qyHeroRecord& hero = g_HeroTable.getOrEmpty(record.tid);
        const bool isInGame = hero.preShow == 1;
        root().setName(fmt::format("portrait.{}", record.id));
        root().setScale(static_cast<float>(record.iconScale));
        // A hero of country 2 gets atlas_frame_2.png, one that isn't in the game
        // atlas_frame_0.png.
        setPicture("spFrame", fmt::format("image/hero/atlas_frame_{}.png",
                                          isInGame ? static_cast<int>(hero.country) : 0));
        setShown("btnTouch", isInGame);
        setPicture("spHead", qyIconHelper::getHeroIconPath(record.tid));
        setText("lbName", hero.name.text);
        // Captures the id and not this, because the portraits live in a vector that moves them to
        // new memory as it grows.
        onTap("btnTouch", [id = record.id] { showHeroAtlasDetailWnd(id); });
    }

    void refresh() {
        part("spHead").setGrey(!atlas().isHeroAtlasActive(record.id));
        setShown("spNotify", atlas().canActivate(record));
    }

    // Refers into the table, which must outlive the window. A reference member also rules out
    // assignment, so the vector of portraits can grow but can't be sorted.
    const qyHeroAtlasRecord& record;
};

/// A relation's caption, unseen until all its heroes are lit.
class qyHeroAtlasMapTxt : public Parts {
public:
    qyHeroAtlasMapTxt(NodePtr node, const qyHeroAtlasRelationRecord& relation)
        : Parts(std::move(node), "atlas caption"), record(relation) {
        root().setName(fmt::format("relation.{}", record.id));
        setText("lbName", record.name.text);
        // Capturing the reference binds to the table's record itself, not to the constructor's
        // parameter, so it stays valid after the constructor ends. A tap on a relation that can't
        // be activated does nothing.
        onTap("btnTouch", [&relation] {
            if (atlas().canActivate(relation)) ask::WS_HeroAtlas_RelationActive_Req(relation.id);
        });
    }

    void refresh() {
        // Two different questions: a complete relation stays visible, while the mark shows only as
        // long as it can be activated.
        root().setVisible(atlas().isComplete(record));
        setShown("spNotify", atlas().canActivate(record));
    }

    const qyHeroAtlasRelationRecord& record;
};

/// The map of all heroes and of what binds them.
class qyHeroAtlasWnd : public qyBaseWnd {
public:
    qyHeroAtlasWnd() : qyBaseWnd("hero/atlas") {}

    void refresh() {
        for (auto& portrait : portraits_) portrait.refresh();
        for (auto& caption : captions_) caption.refresh();
        // Any change takes the pointing finger away, since the piece it pointed at may no longer
        // be waiting.
        setShown("finger", false);
        setShown("btnLocate", atlas().hasHeroAtlasRed());
        // The total is the number of pieces built, so it includes heroes that aren't in the game
        // yet.
        showCount("lbHeroCount", ActiveEntries, &ActivePortraits::HeroAtlas, portraits_.size());
        showCount("lbRelationCount", ActiveRelations, &ActivePortraits::HeroRelation, captions_.size());
    }

private:
    void build() override {
        for (const auto& entry : g_HeroAtlasTable.records())
            portraits_.emplace_back(put("portrait", entry.position), entry);
        for (const auto& relation : g_HeroAtlasRelationTable.records())
            captions_.emplace_back(put("relation", relation.position), relation);
        onTap("btnLocate", [this] { onMapPosition(); });
        onTap("btnPlus", [this] { zoomBy(kZoomStep); });
        onTap("btnMinus", [this] { zoomBy(-kZoomStep); });
        on(qyGameEvent::Event_HeroAtlas_Ack, [this] { refresh(); });
        // A refresh goes through all pieces, so hero updates are followed only while the map is on
        // screen.
        onWhileShown(qyGameEvent::Event_Update_Hero, [this] { refresh(); });
    }

    void onShown() override { zoomOutOn(kMiddle); }

    engine::MapView& map() { return part<engine::MapView>("map"); }

    NodePtr put(std::string_view what, const std::vector<double>& position) {
        NodePtr node = layout()->buildTemplate(what);
        node->setAnchor({0.5F, 0.5F});
        node->setPosition(placeOf(position));
        // Both templates must contain "spNotify": it is animated here and switched by the refresh
        // of each piece.
        qyUIEffect::createNotifyTagScaleAction(Parts(node, "atlas").part("spNotify"));
        part("pieces").addChild(node);
        return node;
    }

    // The member pointer chooses which list of active ids is counted. With 12 active of 80 the
    // label ends in "12/80".
    void showCount(std::string_view label, Text caption, std::vector<int> ActivePortraits::* active,
                   std::size_t all) {
        setText(label, fmt::format("{}{}/{}", getStringTable(caption), told(active).size(), all));
    }

    void zoomBy(float step) {
        // The buttons don't change the zoom while a guide is running; zoomOutOn isn't held back by
        // this.
        if (!g_Guide.isGuiding()) map().setZoom(map().zoom() + step);
    }

    void zoomOutOn(Vec2 point) {
        map().setZoom(kWidestZoom);
        map().centreOn(point);
    }

    // Portraits come before captions, each in table order, so a waiting relation is found only
    // when no hero is waiting.
    std::optional<Vec2> firstWaiting() const {
        const auto waits = [](const auto& piece) { return atlas().canActivate(piece.record); };
        if (const auto portrait = std::ranges::find_if(portraits_, waits); portrait != portraits_.end())
            return portrait->root().position();
        if (const auto caption = std::ranges::find_if(captions_, waits); caption != captions_.end())
            return caption->root().position();
        return {};
    }

    void onMapPosition() {
        const auto place = firstWaiting();
        if (!place) return;
        // The position is taken over from a child of "pieces" unchanged, so the finger has to
        // share that node's coordinates.
        part("finger").setPosition(*place);
        setShown("finger", true);
        // Only the height follows the piece, in three steps: y 800 centres on 1200, y 1500 on
        // 1500, y 2400 on 1800. The finger then marks the exact spot.
        zoomOutOn({kMiddle.x, place->y < 1000 ? 1200 : place->y > 2100 ? 1800 : kMiddle.y});
    }

    std::vector<qyHeroAtlasMapHero> portraits_;
    std::vector<qyHeroAtlasMapTxt> captions_;
};

const RegisterWnd<qyHeroAtlasWnd> registered(showHeroAtlasWnd);

}  // namespace
