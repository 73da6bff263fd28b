#include "ui/window.h"

#include "core/game_context.h"
#include "core/global.h"
#include "view/cells/cells_view.h"
#include "view/map/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "view/map/map_pointer.h"
#include "view/map/terrain_item.h"

namespace {

class MapOnScreen : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static CameraScripts& Rig() { return CameraScripts::Instance(); }
    static QPointF PlaceOf(std::string_view id)
    {
        return MapGeometry::Flat(MapGeometry::Of(Game().GetCell(id)).PlaceOf(Game().GetCell(id)));
    }

    const TerrainItem& Ground() const { return *qobject_cast<TerrainItem*>(Item("terrain")); }
    const MapScene& Scene() const { return Ground().view->Scene(); }
    bool Shows(const QString& picture) const { return std::ranges::count(Scene().Sprites, picture, &Sprite::Picture); }

    /// Without what exploring sets off in the game.
    static void Reveal(const std::vector<CellContext*>& cells)
    {
        for (CellContext* cell : cells)
            MapViewController::Instance().RemoveFogForCell(*cell);
    }
    void Look(std::string_view id, float zoom, const QString& picture)
    {
        Rig().SetPosition(PlaceOf(id));
        Rig().SetCurrentZoom(zoom);
        if (qEnvironmentVariableIsSet("VARNU_PICTURES"))
            Picture(picture);
    }
    void Patch(std::string_view id, std::string_view terrainId)
    {
        CellContext& cell = Game().GetCell(id);
        MapViewController::Instance().ActivateTerrain(cell, terrainId);
        ASSERT_TRUE(RunUntil([&] { return !cell.TerrainNotInSync(); }));
    }
};

}

TEST_F(MapOnScreen, TheLandOpensAndIsBuiltOnPictures)
{
    BeginGame();
    Picture("map_start");
    CellContext& home = Game().GetCell(Global::StartCell());
    Reveal(Game().GetNeighbours(home));
    Run(0.5);
    Picture("map_lifting");
    Run(1);
    Look(home.ID(), 36, "map_ring");
    Reveal(Game().AllCells());
    Patch("MG05", "field_grain");
    Patch("MG06", "Swamp");
    Patch("MG04", "garden");
    Patch("MG03", "Wildgrove");
    Patch("MH13", "Wildgrove");
    Patch("MG13", "field_flax");
    for (const char* id : {"mg05_obj_field_grain", "mg04_obj_garden", "mh14_obj_houses", "mh15_obj_temple", "Tomb_Aha", "joser", "ms04_wonder_site", "white_wall", "Tomb_Teti"})
        Game().City->FindMapObject(id)->ShowImmediately("", false, true);
    MapPointer::Instance().DropTarget = "MG06";
    for (CellView* cell : CellsView::Instance()->Cells())
        if (cell->cellId() == "MH14")
            CellsView::Instance()->SetSelectedCell(cell);
    Run(1.5);
    Look("MG05", 30, "map_fields");
    Look("MS04", 30, "map_desert");
    Look("MW03", 60, "map_city");
    Game().SwitchToVarnu();
    Run(1.5);
    Look("ED03", 45, "map_land");
    Look("ED08", 60, "map_valley");
}
